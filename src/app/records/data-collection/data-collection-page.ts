import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { DataCollectionService } from '../services/data-collection-service';

@Component({
  selector: 'data-collection',
  imports: [PageFrame, UIView],
  template: '<page-frame><ui-view /></page-frame>',
})
export class DataCollection {}

/** Each screen is handed the lookups that were loaded for it, and keeps them for as long as it is in view. */
export const lookupsLoad = pageLoad('lookups', ({ get }) =>
  get(DataCollectionService).getDataCollectionLookupsFromDb(),
);

/** After Back, a dialog would stand over the next page and answer to a screen that has gone. */
export const closeDialogs: PagePart['onExit'] = (transition) =>
  transition.injector().get<ModalDefaultService>(ModalDefaultService).closePageModals();

export const dataCollectionPage: PagePart = {
  component: DataCollection,
  // Before the next page's loads, which may fetch the lookups for themselves.
  onExit: (transition) => transition.injector().get<DataCollectionService>(DataCollectionService).initValues(true),
};
