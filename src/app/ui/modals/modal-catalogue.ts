import { InjectionToken, Type } from '@angular/core';

/** An open dialog: what its opener handed over, and the title as shown. */
export interface ModalEntry<S = any> {
  id: string;
  scope: S;
  title: string;
  component?: { id: string; name: string };
  params?: ModalParams;
}

export interface ModalParams {
  noCloseOnEsc?: boolean;
}

/** How a dialog's content is had, and which of its inputs take what of the entry (its whole scope as `scope` if unsaid). */
export interface ModalDefinition {
  load: () => Promise<Type<unknown>>;
  bind?: (entry: ModalEntry) => Record<string, unknown>;
}

/** Every dialog that can be opened, by id; each feature adds its own. */
export type ModalCatalogue = Record<string, ModalDefinition>;

export const MODAL_CATALOGUE = new InjectionToken<ModalCatalogue>('modal catalogue');
