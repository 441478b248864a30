import { Injectable, inject } from '@angular/core';
import { RejectType, Transition, UIRouter } from '@uirouter/core';
import { PageData } from '../../core/routing/page-state';
import { ChildRecord } from '../../core/session/login-context';
import { ActiveStudent } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';

/** Before a page's loads, and before anybody else learns how a move has ended. */
const EARLY = { priority: 2_000 };

/**
 * Keeps the person looked at in step with the address. It changes when a move starts, because the coming page's loads
 * read it, and changes back when that page does not open. Nothing else sets `activeStudent`.
 */
@Injectable({ providedIn: 'root' })
export class PersonKeeper {
  private readonly _router = inject(UIRouter);
  private readonly _userService = inject(UserService);
  private _move: Transition | null = null;
  /** The child that the move under way has let go. */
  private _leftChild: ChildRecord | null = null;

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

  private _begin(move: Transition): void {
    this._putBack();
    this._move = move;
    if (!leadsToLearner(move)) this._activate(null);
    const child = this._userService.user?.activeChild;
    if (child && (leadsToLearner(move) || isForStaffOnly(move))) {
      this._leftChild = child;
      this._userService.activeChild = null;
    }
  }

  private _arrive(move: Transition): void {
    this._move = this._leftChild = null;
    this.shownStudent = (leadsToLearner(move) && this._userService.user?.activeStudent) || null;
  }

  /** Asking for the page that is shown, as Forward does soon after Back, calls off the move under way. */
  private _fail(move: Transition): void {
    const isCalledOff =
      move.error().type === RejectType.IGNORED && this._router.stateService.is(move.to(), move.params());
    if (this.isWanted(move) || isCalledOff) this._putBack();
  }

  private _putBack(): void {
    if (!this._move) return;
    this._activate(this.shownStudent);
    const child = this._leftChild;
    if (child && this._userService.user?.children?.includes(child)) this._userService.activeChild = child;
    this._move = this._leftChild = null;
  }

  private _activate(student: ActiveStudent | null): void {
    const { user } = this._userService;
    if (user && (user.activeStudent ?? null) !== student) user.activeStudent = student;
  }
}

const leadsToLearner = (move: Transition) => move.to().name?.split('.')[0] === 'student';

/** Such a page has nothing to say of a child, and would send the child's id for the user's own. */
function isForStaffOnly(move: Transition): boolean {
  const { requiresRoles } = (move.to().data ?? {}) as PageData;
  return requiresRoles?.length === 1 && requiresRoles[0] === 'employee';
}
