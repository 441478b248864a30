import type { DemoAccount } from '../accounts.ts';
import type { School } from '../school.ts';
import type { Session } from '../sessions.ts';

export type Params = Record<string, unknown>;

/** Gives a call's result without its `success`; throws a `Refusal` for what the school does not do. */
export type Answer = (params: Params, school: School, session: Session) => object;

/** The answer to a call that needs nobody to be signed in. */
export type OpenAnswer = (params: Params, school: School) => object;

/** A file of the demo, made from a method's answer. */
export interface DemoFile {
  method: string;
  /** Below `jsons/`; by default the namespace's folder and the method's name. */
  path?: string;
  params?: Params;
  /** Whose answer it is; the teacher's by default. */
  as?: DemoAccount;
}

/** One area of the server: its answers by full method name, and the demo files made from them. */
export interface Area {
  answers?: Record<string, Answer>;
  openAnswers?: Record<string, OpenAnswer>;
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
