import { Injectable, inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { callsOff } from '../../core/routing/last-move-wins';
import { PageData } from '../../core/routing/page-state';
import { ChildRecord } from '../../core/session/login-context';
import { ActiveStudent } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { comesAlong } from '../../ui/modals/leave-dialogs';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';

/** An option of a move that leads staff back to their own view, whichever child they have looked at. */
export const AS_ONESELF = { custom: { isOwnView: true } };

/** Before a page's loads, and before anybody else learns how a move has ended. */
const EARLY = { priority: 2_000 };

/**
 * Keeps the person looked at in step with the address. It changes when a move starts, because the coming page's loads
 * read it, and changes back when that page does not open. Nothing else sets `activeStudent`.
 */
@Injectable({ providedIn: 'root' })
export class PersonKeeper {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _router = inject(UIRouter);
  private readonly _userService = inject(UserService);
  private _move: Transition | null = null;
  /** What the move under way has done to the active child. */
  private _childChange: { from: ChildRecord | null; child: ChildRecord } | null = null;
  /** The child that waits while the open page is the user's own. */
  private _childAside: ChildRecord | null = null;

  /** The learner whose pages are on the screen, also while a move leads away from them. */
  shownStudent: ActiveStudent | null = null;

  start(): void {
    const { transitionService } = this._router;
    transitionService.onStart({}, (move) => this._begin(move), EARLY);
    transitionService.onSuccess({}, (move) => this._arrive(move), EARLY);
    transitionService.onError({}, (move) => this._fail(move), EARLY);
  }

  /** Somebody still waits for the page that this move leads to. */
  isWanted(move: Transition): boolean {
    return move === this._move;
  }

  /** Makes the learner of a move's address the active one, unless the user has gone elsewhere meanwhile. */
  admit(move: Transition, student: ActiveStudent): void {
    if (this.isWanted(move)) this._activate(student);
  }

  /** A child who is looked at stays so on the page that this move leads to. */
  keepsChild(move: Transition): boolean {
    const isOwn = (isForStaff(move) || isOwnView(move)) && this._userService.hasRole('employee');
    return !leadsToLearner(move) && !isOwn && !setsChildAside(move);
  }

  private _begin(move: Transition): void {
    this._putBack();
    this._move = move;
    if (!leadsToLearner(move)) this._activate(null);
    const from = this._userService.user?.activeChild ?? null;
    const child = from ?? this._childAside;
    if (!child || !this._isOwn(child)) return;
    const to = this.keepsChild(move) ? child : this._childInAddress(move);
    if (to === from) return;
    this._childChange = { from, child };
    this._userService.activeChild = to;
  }

  /** Staff look at learners; a parent who opens such a page looks at a child, if it is one of theirs. */
  private _childInAddress(move: Transition): ChildRecord | null {
    if (!leadsToLearner(move) || this._userService.hasRole('employee')) return null;
    return this._userService.user?.children?.find(({ id }) => sameId(id, move.params()['studentId'])) ?? null;
  }

  private _arrive(move: Transition): void {
    this._childAside = setsChildAside(move) ? (this._childChange?.child ?? this._childAside) : null;
    this._move = this._childChange = null;
    this.shownStudent = (leadsToLearner(move) && this._userService.user?.activeStudent) || null;
  }

  private _fail(move: Transition): void {
    if (this.isWanted(move) || callsOff(move)) this._putBack();
  }

  private _putBack(): void {
    if (!this._move) return;
    this._activate(this.shownStudent);
    const change = this._childChange;
    if (change && this._isOwn(change.child)) this._userService.activeChild = change.from;
    this._move = this._childChange = null;
  }

  /** Somebody else may have signed in meanwhile. */
  private _isOwn(child: ChildRecord): boolean {
    return !!this._userService.user?.children?.includes(child);
  }

  private _activate(student: ActiveStudent | null): void {
    const { user } = this._userService;
    if (!user || (user.activeStudent ?? null) === student) return;
    // A form that was opened for one learner would be sent for whoever comes next.
    if (user.activeStudent) this._modalDefaultService.closeAllModals((entry) => comesAlong(entry, this._move!));
    user.activeStudent = student;
  }
}

const leadsToLearner = (move: Transition) => move.to().name?.split('.')[0] === 'student';
const setsChildAside = (move: Transition) => !!(move.to().data as PageData | undefined)?.setsChildAside;

const isOwnView = (move: Transition) => !!move.options().custom?.isOwnView;

/** Such a page has nothing to say of a child, and would send the child's id for the user's own. */
function isForStaff(move: Transition): boolean {
  const { isStaffWork, requiresRoles } = (move.to().data ?? {}) as PageData;
  return isStaffWork || (requiresRoles?.length === 1 && requiresRoles[0] === 'employee');
}
