/*
 * Holds the typed name and the ticked categories, and reports each change to the parent as a table
 * action through a single output. A typed name waits for a pause in the typing, while a choice of
 * categories and a reset go out at once. The keeper loads the categories and builds the scopes of
 * the two editor dialogs, and what the editors save leaves through the same output.
 */
import { Component, DestroyRef, effect, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { ResourceKeeper } from '../editors/resource-keeper';
import { Resource, ResourceCategory, TableAction } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';

/** How long after the last key a name is looked for, in milliseconds. */
const NAME_DELAY = 800;

/** The filters beside the grid, and the managers' way to the two editors. */
@Component({
  selector: 'f-resource-reservation-controls',
  imports: [BInputContainer, BSelect, I18nPipe, SvgUse, WithFloatLabel],
  templateUrl: './f-resource-reservation-controls.html',
  styleUrl: './f-resource-reservation-controls.scss',
  host: { '[class._collapsed]': 'isCollapsed()', '[class._animating-view]': 'isAnimating()' },
})
export class FResourceReservationControls {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _own = ownDialogs();
  /**
   * At most one search is waiting, because type() clears the last timer before it sets another.
   */
  private _nameTimer: ReturnType<typeof setTimeout> | undefined;

  readonly resources = input.required<readonly Resource[]>();
  readonly isCollapsed = input(false);
  readonly isAnimating = input(false);
  readonly onFilterChange = output<TableAction>();

  protected readonly isManager = inject(ResourceReservationService).canManageResources();
  /**
   * The keeper calls inject() itself, so it has to be made in a field or the constructor, not
   * later in a handler.
   */
  protected readonly keeper = new ResourceKeeper({
    tell: (action) => this._send(action),
    // The grid would stay filtered by a category that can no longer be unticked.
    onCategoryDeleted: (category) => {
      // The comparison is by object, not by id. It holds because the keeper reuses the category
      // objects it already has when it loads the list again.
      if (this.chosen.includes(category)) this.choose(this.chosen.filter((other) => other !== category));
    },
  });
  protected description = '';
  protected chosen: ResourceCategory[] = [];

  constructor() {
    this._destroyRef.onDestroy(() => clearTimeout(this._nameTimer));
    // Runs at the start and whenever the bar collapses or opens. An open bar asks for the
    // categories, which does nothing once they are loaded, so opening it again is a retry after a
    // failed load.
    effect(() => this.isCollapsed() || this.keeper.loadMissing());
  }

  protected type(text: string): void {
    this.description = text;
    clearTimeout(this._nameTimer);
    // Keys at 0, 300 and 700 ms lead to one action, 800 ms after the last of them, at 1500 ms.
    this._nameTimer = setTimeout(() => this._send({ type: 'descriptionChange', payload: text }), NAME_DELAY);
  }

  protected choose(categories: ResourceCategory[]): void {
    this.chosen = categories;
    this._send({ type: 'categoryChange', payload: categories });
  }

  clear(): void {
    // A name still waiting would otherwise be sent after the reset and filter the grid while the
    // field is empty.
    clearTimeout(this._nameTimer);
    this.description = '';
    this.chosen = [];
    this._send({ type: 'resetFilter' });
  }

  protected manageResources(): void {
    // The editor gets an array of its own, since the input is read-only; the resources in it are
    // shared.
    const scope = this.keeper.resourceEditor([...this.resources()]);
    const title = 'RESOURCE_BOOKING.MANAGE_RESOURCES_CAPITALISE';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-resources', scope, { title }));
  }

  protected manageCategories(): void {
    const scope = this.keeper.categoryEditor([...this.resources()]);
    const title = 'RESOURCE_BOOKING.MANAGE_RESOURCE_CATEGORIES_CAPITALISE';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-resource-categories', scope, { title }));
  }

  /** An editor's reply may come when the tab has been left. */
  private _send(action: TableAction): void {
    // Emitting through the output of a destroyed component throws in Angular, so a late action is
    // dropped here.
    if (!this._destroyRef.destroyed) this.onFilterChange.emit(action);
  }
}
