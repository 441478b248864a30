import type { Account } from './accounts.ts';

/** Seconds that a session lasts after the last call that keeps it alive. */
const LIFETIME = 20 * 60;

export interface Session {
  token: string;
  account: Account;
  ends: Date;
}

/** Knows who is signed in; any number of people may be at once. */
export class SessionDesk {
  private readonly _sessions = new Map<string, Session>();
  private readonly _tickets = new Map<string, Account>();

  constructor(
    private readonly _now: () => Date,
    private readonly _newSecret: () => string,
  ) {}

  /** Signs somebody in and gives the token that their calls carry from now on. */
  open(account: Account): Session {
    const session = { token: this._newSecret(), account, ends: this._end() };
    this._sessions.set(session.token, session);
    return session;
  }

  find(token: string): Session | null {
    const session = this._sessions.get(token);
    if (session && session.ends > this._now()) {
      return session;
    }
    this._sessions.delete(token);
    return null;
  }

  extend(session: Session): void {
    session.ends = this._end();
  }

  close(session: Session): void {
    this._sessions.delete(session.token);
  }

  secondsLeft(session: Session): number {
    return Math.max(0, Math.round((session.ends.getTime() - this._now().getTime()) / 1000));
  }

  /** A secret that stands once for a person: the return from an identity provider, or a link to a new password. */
  giveTicket(account: Account): string {
    const ticket = this._newSecret();
    this._tickets.set(ticket, account);
    return ticket;
  }

  redeemTicket(ticket: string): Account | null {
    const account = this._tickets.get(ticket) ?? null;
    this._tickets.delete(ticket);
    return account;
  }

  private _end(): Date {
    return new Date(this._now().getTime() + LIFETIME * 1000);
  }
}
