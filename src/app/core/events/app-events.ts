import { Injectable } from '@angular/core';

/** Everything that is announced to the whole client, with what each announcement carries. */
export interface AppEventPayloads {
  /** A page change has ended, and the page's names are up to date. */
  'state.changeState': { state: string };
  'resize.getWindowSize': { innerWidth: number; innerHeight: number };
  /** The card that counts new messages was pressed while their pages are open. */
  'messages.asked': Record<string, never>;
  'login.clearCurrentUser': Record<string, never>;
  /** Somebody wants the next learner on a page with unsaved changes; the page asks. */
  blockNavigationBetweenStudents: { stateName: string; link: unknown };
}

export type AppEventName = keyof AppEventPayloads;

/** The one channel on which rooms that do not know each other announce what happened. */
@Injectable({ providedIn: 'root' })
export class AppEvents {
  private readonly _handlers = new Map<AppEventName, Set<(payload: never) => void>>();

  /** Gives back the function that stops the handler. */
  on<N extends AppEventName>(name: N, handler: (payload: AppEventPayloads[N]) => void): () => void {
    const handlers = this._handlers.get(name) ?? new Set();
    this._handlers.set(name, handlers);
    const own = (payload: AppEventPayloads[N]) => handler(payload);
    handlers.add(own);
    return () => handlers.delete(own);
  }

  emit<N extends AppEventName>(
    name: N,
    ...payload: undefined extends AppEventPayloads[N] ? [AppEventPayloads[N]?] : [AppEventPayloads[N]]
  ): void {
    for (const handler of [...(this._handlers.get(name) ?? [])]) {
      (handler as (payload: unknown) => void)(payload[0]);
    }
  }
}
