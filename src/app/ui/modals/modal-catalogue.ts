import { InjectionToken, Type } from '@angular/core';

export type { ScopesOf } from './modal-scopes';

/** What each dialog's opener hands over, by id. Every table adds its own lines: see `core-modals.ts`. */
export interface ModalScopes {}

export type ModalId = keyof ModalScopes;

/** An open dialog: what its opener handed over, and the title as shown. */
export interface ModalEntry<S = any> {
  id: string;
  scope: S;
  title: string;
  /** Whom or what it is about, under the title. */
  about?: string;
  component?: { id: string; name: string };
  params?: ModalParams;
}

export interface ModalParams {
  noCloseOnEsc?: boolean;
  /** Where the browser's Back and Forward keep it: over every page, or over its feature's pages for every learner. */
  staysOver?: 'any page' | 'any learner';
  /** The page that is still coming leaves it open. */
  staysOnArrival?: boolean;
}

/** A component in a dialog. */
export interface ModalContent {
  load: () => Promise<Type<unknown>>;
  /**
   * Which of its inputs take what of the entry; the whole scope as `scope` if unsaid. It is read again whenever the
   * page is redrawn, so an opener may change its scope; callbacks run with the scope as `this`. One that
   * is not a `pick` names its scope's type: `({ scope }: ModalEntry<Scope>) => …`.
   */
  bind?: (entry: ModalEntry) => Record<string, unknown>;
}

/** What a dialog's id stands for. */
export interface ModalDefinition extends ModalContent {
  /** A question is asked in a small frame; what has two columns gets a wide one. */
  size?: 'question' | 'wide';
  /** Colours the title row as a page's header. */
  gradient?: (scope: any) => { from: string; to: string } | undefined;
  /** Stands in the title row after the title. */
  titleRow?: ModalContent;
  /** Runs when the dialog has gone, whoever closed it; `inject` may be used. */
  onClose?: () => void;
}

/** Dialogs by id; those that `push` opens stand under their names in camel case. */
export type ModalTable = Record<string, ModalDefinition>;

/** The dialogs that a room of the house adds; a table that loads with the first dialog does not weigh on the start. */
export type ModalCatalogue = ModalTable | (() => Promise<ModalTable>);

export const MODAL_CATALOGUE = new InjectionToken<ModalTable>('modal catalogue');

/** Binds inputs to the fields of the scope that have their names. */
export function pick<Name extends string = never>(...names: Name[]) {
  const bind = ({ scope }: ModalEntry) => Object.fromEntries(names.map((name) => [name, scope?.[name]]));
  return Object.assign(bind, { picked: names });
}
