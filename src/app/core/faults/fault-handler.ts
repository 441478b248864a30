import { ErrorHandler, Injectable } from '@angular/core';
import { RejectType, Rejection, Transition, UIRouter } from '@uirouter/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { readRaw, removeRaw, writeRaw } from '../store/browser-storage';
import { injectLazy } from '../utilities/inject-lazy';
import { isTold, markTold, onFault, reportFault } from './faults';

/** How the browsers say that `import()` got no file. */
const MISSING_CODE = /dynamically imported module|Importing a module script failed|not a valid JavaScript MIME type/i;

/** What Angular says when a `@defer` has got no file; it does not ask again. */
const DEFER_FAILED = /^NG0?750\b/;

const PROBE_TIMEOUT = 3_000;

/** Set in the session's store while a fresh start that nobody asked for has not led to a page. */
const FRESH_START = 'freshStart';

/** Tells the user of the client's own faults and of code that could not be fetched, and logs them. */
@Injectable({ providedIn: 'root' })
export class FaultHandler implements ErrorHandler {
  private readonly _notificationService = injectLazy(() => NotificationService);
  /** What nobody has caught on this page: a template that throws does so each time it is drawn. */
  private readonly _uncaught = new Set<string>();
  /** The pages whose code has failed to come. */
  private readonly _missingPages = new Set<string | undefined>();
  private _lastMove: Transition | null = null;
  /** Before somebody has signed in nothing can be lost. */
  private _isSigningIn = () => false;

  /** Takes the faults that are reported, and those of moves between pages. */
  start({ globals, stateService, transitionService }: UIRouter): void {
    this._isSigningIn = () => !!globals.current.data?.isPublic;
    onFault((fault) => this._tell(fault));
    transitionService.onCreate({}, (move) => void (this._lastMove = move));
    transitionService.onSuccess({}, () => {
      this._uncaught.clear();
      if (!this._isSigningIn()) removeRaw('sessionStorage', FRESH_START);
    });
    transitionService.onError({}, (move) => {
      const { detail } = move.error();
      if (isMissingCode(detail) && !isTold(detail)) this._tell(markTold(detail), move);
    });
    stateService.defaultErrorHandler((error: unknown) => {
      if (!(error instanceof Rejection)) reportFault(error);
      else if (error.type === RejectType.ERROR) reportFault(error.detail);
      else if (error.type === RejectType.INVALID) reportFault(new Error(`${error.message}: ${error.detail}`));
    });
  }

  /** Whatever nobody has caught. */
  handleError(fault: unknown): void {
    if (isTold(fault)) return;
    if (!isMissingCode(fault)) {
      const key = fault instanceof Error ? `${fault.name}: ${fault.message}` : typeof fault;
      if (this._uncaught.has(key)) return;
      this._uncaught.add(key);
    }
    this._tell(markTold(fault));
  }

  private _tell(fault: unknown, move?: Transition): void {
    console.error(fault);
    // The browser's own remarks, and errors of scripts that are not ours, come as an event without an error.
    if (fault instanceof Error && fault.cause instanceof ErrorEvent) return;
    if (!isMissingCode(fault)) return this._show('ERROR_NOTIFICATION.CLIENT_FAULT');
    void this._tellMissingCode(move);
    // What a `@defer` lacks stays away: once the network is back, the fresh start is offered.
    const isLasting = !navigator.onLine && DEFER_FAILED.test((fault as Error).message);
    if (isLasting) addEventListener('online', () => void this._tellMissingCode(), { once: true });
  }

  /**
   * With the server in reach, only a fresh start helps: a new release has replaced the files, or the browser remembers
   * the failure. That would lose unsaved work, so it happens unasked only before signing in, once, and on a second try
   * to leave for a page.
   */
  private async _tellMissingCode(move?: Transition): Promise<void> {
    const isSecondTry = !!move && this._missingPages.has(move.to().name);
    if (move) this._missingPages.add(move.to().name);
    if (!(await isServerInReach())) {
      this._show('ERROR_NOTIFICATION.INTERNET_DISCONNECTED', 'ERROR_NOTIFICATION.NOT_LOADED');
    } else if (isSecondTry && move === this._lastMove) {
      startAfresh(addressOf(move));
    } else if (this._isSigningIn() && isFirstStart()) {
      // Whoever has just signed in is on the way home.
      startAfresh(addressOf(move) ?? (readRaw('sessionStorage', 'aToken') && '#!/'));
    } else {
      void this._notificationService().showWarningNotification({
        title: 'ERROR_NOTIFICATION.NOT_LOADED',
        text: 'ERROR_NOTIFICATION.START_AFRESH',
        options: { tapToDismiss: false, timeOut: 15_000, onTap: () => startAfresh(addressOf(move)) },
      });
    }
  }

  private _show(text: string, title?: string): void {
    void this._notificationService().showErrorNotification({ text, title, forceHandleNetworkError: true });
  }
}

function isMissingCode(fault: unknown): boolean {
  return fault instanceof Error && (MISSING_CODE.test(fault.message) || DEFER_FAILED.test(fault.message));
}

/** Where the store keeps nothing, a start that changes nothing would follow another for ever. */
function isFirstStart(): boolean {
  return !readRaw('sessionStorage', FRESH_START) && writeRaw('sessionStorage', FRESH_START, 'true');
}

function isServerInReach(): Promise<boolean> {
  return fetch(location.pathname, {
    method: 'HEAD',
    cache: 'no-store',
    signal: AbortSignal.timeout(PROBE_TIMEOUT),
  }).then(
    ({ ok }) => ok,
    () => false,
  );
}

/** Of the page that a move was to open. */
function addressOf(move?: Transition): string | null | undefined {
  return move?.router.stateService.href(move.to(), move.params());
}

/** Loads the client again, here if no address is given. */
function startAfresh(address?: string | null): void {
  if (address && address !== location.hash)
    history.pushState(null, '', `${location.pathname}${location.search}${address}`);
  location.reload();
}
