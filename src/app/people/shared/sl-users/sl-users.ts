import { Component, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { AppEvents } from '../../../core/events/app-events';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { MenuService } from '../../../screens/services/menu-service';
import { BTitle } from '../../../ui/forms/b-title/b-title';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { LearnerRecord } from '../../services/learner-records';

export interface LearnerSwitch {
  user: { info: LearnerRecord; other: { year?: string; className?: string } };
  users: readonly LearnerRecord[];
  /** The learner's place in the list, counted from 1. */
  index: number;
  nextUserLink?: Record<string, unknown>;
  prevUserLink?: Record<string, unknown>;
}

/** The learner whose page is open, and the way to the one before and after. */
@Component({
  selector: 'sl-users',
  imports: [BPhoto, BTitle, I18nPipe, SvgUse, UiPageContainer],
  templateUrl: './sl-users.html',
  styleUrl: './sl-users.scss',
})
export class SlUsers {
  private readonly _appEvents = inject(AppEvents);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _menuService = inject(MenuService);
  private readonly _stateService = inject(StateService);
  private readonly _moving = new Action('load');

  readonly bindedData = input<LearnerSwitch | null>();
  readonly backLink = input<{ state: string; params?: Record<string, unknown> }>();
  readonly name = input.required<string>();

  protected get hasOthers(): boolean {
    const data = this.bindedData();
    return !!data?.index && data.users.length > 1;
  }

  protected goBack(): void {
    const link = this.backLink();
    if (link) void this._stateService.go(link.state, link.params).catch(reportFault);
    else this._menuService.goHome();
  }

  /** With unsaved changes the page that holds them decides. */
  protected async goToUser(link: Record<string, unknown>): Promise<void> {
    const stateName = this._globals.current.name!;
    if (this._blockedTransitionService.holdsPage) {
      this._appEvents.emit('blockNavigationBetweenStudents', { stateName, link });
      return;
    }
    await this._moving.run(() => this._stateService.go(stateName, link));
  }
}
