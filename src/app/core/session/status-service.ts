import { Injectable, inject } from '@angular/core';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { TypingPause } from '../../ui/modals/typing-pause';
import { SESSION_ENDED, reportFault } from '../faults/faults';
import { RequestService } from '../request/request-service';
import { injectLazy } from '../utilities/inject-lazy';
import { sameId } from '../utilities/same-id';
import { BlockedTransitionService } from './blocked-transition-service';
import { LogoutService } from './logout-service';
import { Resettable, RestoreService } from './restore-service';
import { SessionRenewal } from './session-renewal';
import { UserService } from './user-service';

export interface StatusLesson {
  teaching_group?: { subject?: string; name?: string };
  room?: { name?: string };
  teachers?: unknown[];
  register_id?: string;
  period_name?: string;
  start_time?: string;
  end_time?: string;
}

/** What the server has to tell between two reports. */
export interface StatusSnapshot {
  /** Seconds that the session has left; null when it never ends. */
  session?: { expires: number | null };
  new_messages?: number;
  new_forms?: number;
  lessons?: { current?: StatusLesson | null; next?: StatusLesson | null };
  registers?: { missing?: number };
  noticeboard?: { new_items?: number };
  datacollection?: { submissions?: number };
  employeecallout?: { new?: number };
  childprotection?: { open_referrals?: number };
}

const EXPIRY_WARNING = 120;
const QUESTION = ['LOGIN.SESSION_EXPIRY', 'LOGIN.STAY_LOGGED_IN'] as const;

/** Milliseconds that a press may wait to hear of the next lesson. */
const LONGEST_WAIT = 2_000;

/** Reports to the server that the client is there, and asks before the session ends. */
@Injectable({ providedIn: 'root' })
export class StatusService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _userService = inject(UserService);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _logoutService = injectLazy(() => LogoutService);
  private readonly _typingPause = inject(TypingPause);
  private _isWaitingToAsk = false;
  private _question = new AbortController();
  /** When the lesson that the last report names ends, or else the next one begins. */
  private _nextBell = Infinity;

  status: StatusSnapshot | null = null;

  constructor() {
    inject(RestoreService).register('statusService', this);
  }

  initValues(): void {
    this.status = null;
    this._nextBell = Infinity;
  }

  /** It is the register of the lesson that the signed-in person is teaching. */
  isRegisterNow(id: string | number | undefined): boolean {
    return sameId(id, this.status?.lessons?.current?.register_id);
  }

  /** Since the last report a lesson has ended or begun. */
  get hasBellRung(): boolean {
    return Date.now() >= this._nextBell;
  }

  /** Brings the lesson up to date for a press that leads to it, unless the school takes too long. */
  async followLesson(): Promise<void> {
    if (!this.hasBellRung) return;
    await Promise.race([this.uploadStatus(0), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
  }

  /** Sends one report; the seconds are those since the client went out of view. */
  async uploadStatus(seconds: number): Promise<void> {
    const { user } = this._userService;
    let status: StatusSnapshot;
    try {
      status = await this._requestService.getData('other', 'status', { last_visible: seconds, format: 2 });
    } catch (failure) {
      // Whoever signs in again is there.
      if (failure === SESSION_ENDED) void SessionRenewal.settled.then(() => this._question.abort());
      return reportFault(failure);
    }
    this.status = status;
    this._nextBell = nextBell(status?.lessons ?? {});
    const threshold = user?.miscellaneous.session_expiry_modal || EXPIRY_WARNING;
    const secondsLeft = status?.session?.expires ?? Infinity;
    if (secondsLeft >= threshold || this._isWaitingToAsk) return;
    this._isWaitingToAsk = true;
    await this._typingPause.wait(...QUESTION);
    this._isWaitingToAsk = false;
    const isAsking = this._modalDefaultService.isOpen('modal-confirm');
    if (user === this._userService.user && !isAsking) this.showSessionExpiryModal();
  }

  showSessionExpiryModal(): void {
    const [title, message] = QUESTION;
    // One is enough, also after a long sleep.
    this._question.abort();
    this._question = new AbortController();
    void this._modalDefaultService.confirm({
      title,
      message,
      signal: this._question.signal,
      onYes: () => this._requestService.getData('other', 'ping').catch(reportFault),
      // Whoever presses Escape is still there, and is asked again with the next report.
      onNo: (isEscape) =>
        isEscape || this._blockedTransitionService.leave(() => this._logoutService().logout(), 'session'),
    });
  }
}

/** A time that has passed by this device's clock, and not by the school's, is not asked about again. */
function nextBell({ current, next }: NonNullable<StatusSnapshot['lessons']>): number {
  const [hours, minutes] = (current?.end_time ?? next?.start_time ?? '').split(':').map(Number);
  const bell = new Date().setHours(hours, minutes, 0, 0);
  return bell > Date.now() ? bell : Infinity;
}
