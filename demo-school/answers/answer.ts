import type { IncomingHttpHeaders } from 'node:http';
import type { Account, DemoAccount } from '../accounts.ts';
import type { School } from '../school.ts';
import type { Session } from '../sessions.ts';

export type Params = Record<string, unknown>;

/** Gives a call's result without its `success`; throws a `Refusal` for what the school does not do. */
export type Answer = (params: Params, school: School, session: Session) => object;

/** The answer to a call that needs nobody to be signed in. */
export type OpenAnswer = (params: Params, school: School) => object;

/** A page that the school's server plays for somebody else, such as a payment provider; a text is sent as HTML, a record as JSON. */
export type ServedPage = (
  request: { query: URLSearchParams; body: string; headers: IncomingHttpHeaders },
  school: School,
) => string | object;

/** A file of the demo, made from a method's answer. */
export interface DemoFile {
  method: string;
  /** Below `jsons/`; by default the namespace's folder and the method's name. */
  path?: string;
  params?: Params;
  /** Whose answer it is; the teacher's by default. */
  as?: DemoAccount;
  /**
   * For an answer that is read against today, such as a "next session": its dates keep their school days from it, and
   * do not move by fortnights. One whose texts count the days ("in 3 days") moves by whole days, over weekends too.
   */
  movesBy?: 'school day' | 'day';
  /** Further answers in the same file; the client takes the first that fits. */
  others?: OtherAnswer[];
}

/** An answer for one role of the demo, for calls with certain parameters, or for both at once. */
export interface OtherAnswer {
  as?: DemoAccount;
  when?: Params;
}

/** One area of the server: its answers by full method name, and the demo files made from them. */
export interface Area {
  answers?: Record<string, Answer>;
  openAnswers?: Record<string, OpenAnswer>;
  /** Its counts in the regular report, such as `{ new_messages: 2 }`. */
  badges?: (school: School, account: Account) => object;
  /** Its part of the account data: settings, lists of the school, capabilities. */
  accountData?: (school: School, account: Account) => object;
  /** By path, such as "/pay"; their address is `school.address` with the path. */
  pages?: Record<string, ServedPage>;
  /** Members of its replies that no server leaves empty, beside `id`; the server's moods leave them alone. */
  alwaysSent?: string[];
  files: DemoFile[] | ((school: School) => DemoFile[]);
}

/** The server says no, in words for the person who asked. */
export class Refusal extends Error {}

export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** A list of ids as texts, or null when the parameter was not sent. */
export function idsOf(value: unknown): string[] | null {
  return Array.isArray(value) ? value.map(textOf) : null;
}
