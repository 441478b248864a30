import { InjectionToken } from '@angular/core';
import { ModalCatalogue, ModalId, ModalScopes } from '../ui/modals/modal-catalogue';
import { PageState } from './routing/page-state';
import { BaseUser } from './session/user-models';

/** A line of the signed-in person's menu in the header, which opens a dialog. */
export interface UserMenuEntry {
  /** A translation key. */
  label: string;
  /** May use `inject`. */
  isShown?: () => boolean;
  /** One that needs nothing handed over. */
  dialog: { [Id in ModalId]: undefined extends ModalScopes[Id] ? Id : never }[ModalId];
  /** The dialog's, a translation key. */
  title: string;
}

/** What a feature adds to the client, all of it light: pages and dialogs load when they are first opened. */
export interface Feature {
  states?: PageState[];
  /** Somebody who is not signed in may need its pages, so they are known from the start. */
  isForStrangers?: boolean;
  modals?: ModalCatalogue;
  /** They stand in the order of the features. */
  userMenu?: UserMenuEntry[];
  /** Runs once when the client starts; `inject` may be used. */
  onStart?: () => void;
  /** Runs with each user record that arrives; `inject` may be used. */
  onUser?: (user: BaseUser) => void;
}

export const FEATURES = new InjectionToken<Feature[]>('features');
