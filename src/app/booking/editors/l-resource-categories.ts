/*
 * Lists the categories, with a button that deletes one of type 'Manual' and a button that opens a
 * dialog for its members. The saving is done by functions passed in, and the changed lists come
 * back through the inputs. Deleting asks first and then runs as an action that the delete buttons
 * share. The members dialog gets a scope that goes on reading this component's resources while it
 * is open.
 */
import { Component, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { injectDeletionQuestion } from '../../ui/modals/deletion-question';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { Resource, ResourceCategory } from '../services/booking-records';
import { CategoryEditor } from './editor-scopes';
import { FollowsRows } from './follows-rows';

/** The categories, each with the way to its members; those made here can be deleted. */
@Component({
  selector: 'l-resource-categories',
  imports: [Busy, I18nPipe, FollowsRows, SvgUse, UiEmpty],
  template: `
    <ul class="modal__body modal__rows _boxed" [followsRows]="categories().length">
      @for (category of categories(); track category) {
        <li>
          <bdi>{{ category.description }}</bdi>
          @if (category.type === 'Manual') {
            <button
              type="button"
              class="icon-button"
              [attr.aria-label]="('ACTION_WORD.REMOVE' | i18n) + ' ' + category.description"
              [busy]="deleting"
              (click)="delete(category)"
            >
              <svg-use name="cross" />
            </button>
          }
          @let manage = 'RESOURCE_BOOKING.MANAGE_RESOURCES_CAPITALISE' | i18n;
          <button
            type="button"
            class="icon-button"
            [title]="manage"
            [attr.aria-label]="manage + ': ' + category.description"
            (click)="showMembers(category)"
          >
            <svg-use name="manage-folders" />
          </button>
        </li>
      } @empty {
        <li><ui-empty /></li>
      }
    </ul>
  `,
  styleUrl: './editor-list.scss',
})
export class LResourceCategories {
  private readonly _askToDelete = injectDeletionQuestion();
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();

  readonly categories = input.required<ResourceCategory[]>();
  readonly resources = input.required<Resource[]>();
  readonly deleteCategory = input.required<CategoryEditor['deleteCategory']>();
  readonly toggleResourceInCategory = input.required<CategoryEditor['toggleResourceInCategory']>();

  /**
   * One action serves all rows, so every delete button is busy while one category is being
   * deleted.
   */
  protected readonly deleting = new Action();

  protected async delete(category: ResourceCategory): Promise<void> {
    // The question comes before the action starts, so the buttons are not busy while it is open,
    // and a refusal sends nothing.
    if (!(await this._askToDelete(category.description))) return;
    await this.deleting.run(() => this.deleteCategory()(category));
  }

  protected showMembers(category: ResourceCategory): void {
    // The signal is taken out here because inside the getter below "this" would be the scope
    // object, not the component.
    const { resources } = this;
    const scope = {
      category,
      // A getter, because each toggle replaces the list instead of changing it. A plain property
      // would hold the array from the moment of opening, and the dialog would go on showing the
      // old membership. The category can stay fixed, since membership is recorded on the
      // resources.
      get resources() {
        return resources();
      },
      toggleResourceInCategory: this.toggleResourceInCategory(),
    };
    const options = { title: 'RESOURCE_BOOKING.MANAGE_RESOURCES_IN_CATEGORY', about: category.description };
    // The toggle function goes along in the scope, so a change made in the dialog is saved by the
    // same editor that feeds this list.
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-resource-category', scope, options));
  }
}
