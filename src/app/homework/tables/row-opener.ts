/*
 * Loads the homework behind a table row and shows it if it is still wanted when it arrives. A flag
 * on the item blocks a second opening of the same row, and one shared Latest runs the loads of all
 * rows. After loading, the list, the route and the open dialogs are checked before anything is
 * shown. Failures are reported here, and a refusal also refreshes the table's data.
 */
import { DestroyRef, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { isUnanswered } from '../../core/request/request-error';
import { isMoving } from '../../core/routing/last-move-wins';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkItem } from '../services/homework-records';

/** Opens what a table's rows lead to, unless the user has moved on by the time it has come. A field of the table. */
export class RowOpener {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _homeworkDataService = inject(HomeworkDataService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _userService = inject(UserService);
  private readonly _latest = new Latest();
  private readonly _own = ownDialogs();

  /**
   * A function and not a list, so that the check after loading sees the rows as they are by then.
   * Leaving the table drops the load still under way.
   */
  constructor(private readonly _getItems: () => HomeworkItem[]) {
    inject(DestroyRef).onDestroy(() => this._latest.drop());
  }

  openHomeworkDetails(item: HomeworkItem): Promise<void> {
    // With an active child, the details are asked for that child: an id of '42' is passed as 42.
    // Otherwise undefined is passed.
    const child = this._userService.user?.activeChild;
    const load = () => this._homeworkDataService.getHomeworkDetails(item, child ? parseInt(child.id, 10) : undefined);
    return this.open(item, load, (homework) => {
      // Removal works on the table's own item, not on the loaded copy that the dialog shows.
      const remove = () => this._homeworkDataService.removeHomeworkWithReloading(item);
      const options = { title: 'HOMEWORK.HOMEWORK_DETAIL' };
      this._own(
        this._modalDefaultService.showModalWithTemplates('modal-homework-detail', { homework, remove }, options),
      );
    });
  }

  /**
   * The general way to open a row: load fetches the homework and show is called with it only if
   * _isAwaited agrees. A failed load goes to tellFailure and does not reject the promise.
   */
  async open(
    item: HomeworkItem,
    load: () => Promise<HomeworkItem>,
    show: (homework: HomeworkItem) => void,
  ): Promise<void> {
    // The flag sits on the item, so a repeated click on this row is ignored while other rows can
    // still be opened.
    if (item.isLoading) return;
    item.isLoading = true;
    try {
      await this._latest.run(load, (homework) => this._isAwaited(item) && show(homework));
    } catch (failure) {
      this.tellFailure(failure);
    }
    // Reached after a failed load too, as the catch has dealt with it, so the row can be tried
    // again.
    item.isLoading = false;
  }

  /** A colleague may have deleted it. */
  tellFailure(failure: unknown): void {
    // No answer says nothing about the homework, so the list is left as it is; only an answered
    // refusal suggests that it is out of date.
    reportFault(failure);
    if (!isUnanswered(failure)) this._homeworkDataService.refresh();
  }

  /**
   * Compares ids, since a reload may have replaced the item's object. An open dialog also counts
   * as having moved on, so a late answer does not put a second one on top.
   */
  private _isAwaited(item: HomeworkItem): boolean {
    const isListed = this._getItems().some(({ id }) => sameId(id, item.id));
    return isListed && !isMoving(this._globals) && !this._modalDefaultService.length;
  }
}
