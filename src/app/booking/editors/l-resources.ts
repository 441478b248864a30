/*
 * Serves two uses, told apart by whether a category is selected. Without one, resources of the own
 * source get a button that retires them after a question; with one, every row gets a button that
 * puts the resource into the category or takes it out. The functions passed in do the saving, and
 * the result shows when the parent passes in a new list. The only thing kept here is which row was
 * toggled last.
 */
import { Component, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { injectDeletionQuestion } from '../../ui/modals/deletion-question';
import { OWN_SOURCE, Resource, ResourceCategory } from '../services/booking-records';
import { CategoryEditor, ResourceEditor } from './editor-scopes';
import { isInCategory } from './resource-keeper';
import { FollowsRows } from './follows-rows';

/** The resources: to be retired or, with a category, to be put into it and taken out. */
@Component({
  selector: 'l-resources',
  imports: [Busy, I18nPipe, FollowsRows, SvgUse, UiEmpty],
  template: `
    @let category = selectedCategory();
    <ul
      class="modal__body modal__rows"
      [class._boxed]="!category"
      [attr.tabindex]="category ? null : 0"
      [attr.aria-label]="category?.description ?? ('RESOURCE_BOOKING.RESOURCES' | i18n)"
      [followsRows]="resources().length"
    >
      @for (resource of resources(); track resource.id) {
        <li>
          <bdi>{{ resource.description }}</bdi>
          @if (category) {
            <button
              type="button"
              class="icon-button toggle"
              [class]="buttonState(resource, category)"
              [attr.aria-label]="resource.description"
              [attr.aria-pressed]="isInCategory(resource, category)"
              [busy]="saving"
              (click)="toggle(resource, category)"
            >
              <svg-use name="plus" />
              <svg-use name="tick" />
              <svg-use name="cross" />
            </button>
          } @else if (resource.source === ownSource) {
            <button
              type="button"
              class="icon-button"
              [attr.aria-label]="('ACTION_WORD.REMOVE' | i18n) + ' ' + resource.description"
              [busy]="saving"
              (click)="retire(resource)"
            >
              <svg-use name="cross" />
            </button>
          }
        </li>
      } @empty {
        <li><ui-empty /></li>
      }
    </ul>
  `,
  styleUrl: './editor-list.scss',
})
export class LResources {
  private readonly _askToDelete = injectDeletionQuestion();
  /**
   * Not reset after a saving, since buttonState() looks at it only while one is running.
   */
  private _toggled: Resource | null = null;

  readonly resources = input.required<Resource[]>();
  readonly selectedCategory = input<ResourceCategory>();
  /**
   * Optional because each use needs only one of the two functions: this one without a category,
   * toggleResourceInCategory with one. The non-null assertions below rest on that pairing.
   */
  readonly deleteResource = input<ResourceEditor['deleteResource']>();
  readonly toggleResourceInCategory = input<CategoryEditor['toggleResourceInCategory']>();

  /**
   * A template reaches only members of its class, so the imported constant and function are
   * repeated as fields.
   */
  protected readonly ownSource = OWN_SOURCE;
  protected readonly isInCategory = isInCategory;
  protected readonly saving = new Action();

  /**
   * Returns the button's class. While a saving runs, only the toggled row gets 'loading'; the
   * others keep showing their membership, though their buttons are busy as well.
   */
  protected buttonState(resource: Resource, category: ResourceCategory): string {
    if (this.saving.isRunning && resource === this._toggled) return 'loading';
    return isInCategory(resource, category) ? 'in-category' : '';
  }

  protected toggle(resource: Resource, category: ResourceCategory): void {
    void this.saving.run(() => {
      // Set inside the callback, so that the mark moves to this row only when its saving really
      // starts.
      this._toggled = resource;
      // The returned boolean is not used here: the new membership is read from the replaced list.
      return this.toggleResourceInCategory()!(resource, category);
    });
  }

  protected async retire(resource: Resource): Promise<void> {
    // After a refusal nothing is sent and no button turns busy.
    if (!(await this._askToDelete(resource.description))) return;
    await this.saving.run(() => this.deleteResource()!(resource));
  }
}
