/*
 * Draws the frame of the noticeboard: the tabs on top and below them a named view, into which the
 * router puts the chosen page. Its tabs follow from the same right that guards the managers'
 * pages.
 */
import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { TabMenuItem } from '../../screens/services/navigation-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { noticeboardConstants } from './noticeboard-constants';
import { NoticeboardService } from './noticeboard-service';

const { NOTICEBOARD, MANAGE_SNIPPETS, DOCUMENTS } = noticeboardConstants.states;

/**
 * Tabs for managers; their states are the two that redirect anybody else.
 */
const managersTabs = [
  { name: 'SNIPPET.MANAGE_SNIPPETS', state: MANAGE_SNIPPETS },
  { name: 'DOCUMENT.MANAGE_DOCUMENTS', state: DOCUMENTS },
];

/** The sheet around the noticeboard and its managers' lists. */
@Component({
  selector: 'noticeboard',
  imports: [PageFrame, PageTabs, UIView, UiPageContainer],
  template: `
    <page-frame>
      <page-tabs [menu]="menu" />
      <ui-page-container><ui-view name="content" /></ui-page-container>
    </page-frame>
  `,
})
export class Noticeboard {
  /**
   * Worked out once, when the component is made, so a right that changes later shows when the
   * noticeboard is next opened.
   */
  protected readonly menu: TabMenuItem[] = [
    { name: 'NOTICEBOARD.NOTICEBOARD', state: NOTICEBOARD },
    ...(inject(NoticeboardService).hasManagersLists ? managersTabs : []),
  ];
}
