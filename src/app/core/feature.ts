import { InjectionToken } from '@angular/core';
import { ModalCatalogue } from '../ui/modals/modal-catalogue';
import { PageState } from './routing/page-state';
import { BaseUser } from './session/user-models';

/** What a room of the house adds to the client, all of it light: pages and dialogs load when they are first opened. */
export interface Feature {
  states?: PageState[];
  /** Somebody who is not signed in may need its pages, so they are known from the start. */
  isForStrangers?: boolean;
  modals?: ModalCatalogue;
  /** Runs once when the client starts; `inject` may be used. */
  onStart?: () => void;
  /** Runs with each user record that arrives; `inject` may be used. */
  onUser?: (user: BaseUser) => void;
}

export const FEATURES = new InjectionToken<Feature[]>('features');
