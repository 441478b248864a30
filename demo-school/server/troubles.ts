export type Trouble =
  | { kind: 'refuse'; text: string }
  | { kind: 'fail'; status: number }
  | { kind: 'delay'; milliseconds: number }
  | { kind: 'drop' }
  | { kind: 'answer'; body: string | object };

export interface TroubleOptions {
  /** Until `behave` is called, in place of the next call only. */
  lasting?: boolean;
}

/** What a test wants to go wrong, by method or by the path of an area's page. Troubles of one method meet its calls one after another. */
export class Troubles {
  private readonly _troubles = new Map<string, (Trouble & TroubleOptions)[]>();

  /** The school says no, with this text. */
  refuse(method: string, text: string, options?: TroubleOptions): void {
    this._add(method, { kind: 'refuse', text }, options);
  }

  /** The answer is an HTTP error status. */
  fail(method: string, status: number, options?: TroubleOptions): void {
    this._add(method, { kind: 'fail', status }, options);
  }

  /** The right answer comes late. */
  delay(method: string, milliseconds: number, options?: TroubleOptions): void {
    this._add(method, { kind: 'delay', milliseconds }, options);
  }

  /** The connection breaks off without an answer. */
  drop(method: string, options?: TroubleOptions): void {
    this._add(method, { kind: 'drop' }, options);
  }

  /** The answer is this body: a record is sent as JSON, a text as it stands, as a page. */
  answer(method: string, body: string | object, options?: TroubleOptions): void {
    this._add(method, { kind: 'answer', body }, options);
  }

  /** Ends the troubles of a method, or all. */
  behave(method?: string): void {
    if (method) {
      this._troubles.delete(method);
    } else {
      this._troubles.clear();
    }
  }

  protected nextTrouble(method: string): Trouble | null {
    const waiting = this._troubles.get(method) ?? [];
    return (waiting[0]?.lasting ? waiting[0] : waiting.shift()) ?? null;
  }

  private _add(method: string, trouble: Trouble, options?: TroubleOptions): void {
    this._troubles.set(method, [...(this._troubles.get(method) ?? []), { ...trouble, ...options }]);
  }
}
