/*
 * Joins the category list and the form for a new one to a single editor scope. The list is read
 * from the scope at each check of the template, so a category that was added or deleted shows
 * without further wiring.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { CategoryEditor } from './editor-scopes';
import { FAddName } from './f-add-name';
import { LResourceCategories } from './l-resource-categories';

/** The list of categories, and a form that adds one. */
@Component({
  selector: 'modal-manage-resource-categories',
  imports: [FAddName, I18nPipe, LResourceCategories],
  template: `
    <h3>{{ 'RESOURCE_BOOKING.RESOURCE_CATEGORIES' | i18n }}</h3>
    <l-resource-categories
      [categories]="scope().categories"
      [resources]="scope().resources"
      [deleteCategory]="scope().deleteCategory"
      [toggleResourceInCategory]="scope().toggleResourceInCategory"
    />
    <f-add-name caption="RESOURCE_BOOKING.CATEGORY_NAME" button="RESOURCE_BOOKING.ADD_CATEGORY" [add]="add" />
  `,
  styleUrl: './editor-heading.scss',
})
export class ModalManageResourceCategories {
  readonly scope = input.required<CategoryEditor>();

  /**
   * An arrow function, since the form calls it detached from this class. The promise is returned
   * so that the form can wait for the saving and keep the text if it fails.
   */
  protected readonly add = (description: string) => this.scope().addCategory({ description });
}
