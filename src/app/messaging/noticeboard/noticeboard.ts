import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { SlTabsNav } from '../../screens/shared/sliders/sl-tabs-nav/sl-tabs-nav';
import { BTabsNav, TabMenuItem } from '../../ui/forms/b-tabs-nav/b-tabs-nav';
import { DeviceService } from '../../ui/layout/device-service';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { noticeboardConstants } from './noticeboard-constants';
import { NoticeboardService } from './noticeboard-service';

const { NOTICEBOARD, MANAGE_SNIPPETS, DOCUMENTS } = noticeboardConstants.states;

const managersTabs = [
  { name: 'SNIPPET.MANAGE_SNIPPETS', state: MANAGE_SNIPPETS },
  { name: 'DOCUMENT.MANAGE_DOCUMENTS', state: DOCUMENTS },
];

/** The sheet around the noticeboard and its managers' lists. */
@Component({
  selector: 'noticeboard',
  imports: [BTabsNav, PageFrame, SlTabsNav, UIView, UiPageContainer],
  template: `
    <page-frame>
      @if (deviceService.isMobileScreen()) {
        <sl-tabs-nav [menu]="menu" />
      } @else {
        <b-tabs-nav [menu]="menu" />
      }
      <ui-page-container><ui-view name="content" /></ui-page-container>
    </page-frame>
  `,
})
export class Noticeboard {
  protected readonly deviceService = inject(DeviceService);

  protected readonly menu: TabMenuItem[] = [
    { name: 'NOTICEBOARD.NOTICEBOARD', state: NOTICEBOARD },
    ...(inject(NoticeboardService).hasManagersLists ? managersTabs : []),
  ];
}
