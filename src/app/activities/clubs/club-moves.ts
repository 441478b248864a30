import { Injectable, inject } from '@angular/core';
import { RawParams, UIRouter } from '@uirouter/core';
import { reportFault } from '../../core/faults/faults';
import { isMoving } from '../../core/routing/last-move-wins';
import { PersonData } from '../../screens/services/load-for-person';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ClubRecord } from '../services/club-records';

const LISTS = ['clubs.list', 'clubs.employee', 'student.clubs.list'];

/** Where the replies about clubs lead. Whoever has gone on meanwhile is led nowhere. */
@Injectable({ providedIn: 'root' })
export class ClubMoves {
  private readonly _router = inject(UIRouter);
  /** The clubs of the list's page, while it stands. */
  shownList: PersonData<ClubRecord[]> | null = null;

  /** Called before a request; the result says whether the user is still on that page. */
  markPlace(): () => boolean {
    const { globals, stateService } = this._router;
    const { current } = globals;
    const params = { ...globals.params };
    return () => stateService.is(current, params) && !this._isLeaving;
  }

  async go(state: string, params: RawParams): Promise<void> {
    await this._router.stateService.go(state, params).catch(reportFault);
  }

  /** Loads the list afresh on one of its tabs; the page around it lives on. */
  async openTab(page: string): Promise<void> {
    const { globals, stateService } = this._router;
    const name = globals.current.name ?? '';
    if (!LISTS.includes(name) || this._isLeaving) return;
    await stateService.go(name, { page }, { reload: name }).catch(reportFault);
  }

  /** Reads the shown list again, also after a refusal: somebody else may have filled or deleted the club since. */
  async readList(): Promise<ClubRecord[] | null | undefined> {
    await this.shownList?.reload();
    return this.shownList?.value;
  }

  /** The dialog outlives a reload of the list beneath it, but no other move. */
  closeOnMove(handle: ModalHandle): void {
    const stop = this._router.transitionService.onSuccess({}, (move) => {
      if (!move.options().reload) handle.close();
    });
    void handle.closed.then(() => stop());
  }

  private get _isLeaving(): boolean {
    const { globals } = this._router;
    return isMoving(globals) && !globals.transition?.options().reload;
  }
}
