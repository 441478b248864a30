/*
 * Frames the mailbox and the composer and answers the frame's buttons. Which of the two is open is
 * read from the route at each check, so no flag here can fall out of step with it. Recipients and
 * steps live in CommunicatorDataService, which FSend shares.
 */
import { Component, OnInit, inject } from '@angular/core';
import { StateService, UIView } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuService } from '../../../screens/services/menu-service';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { CommunicatorDataService } from '../../services/communicator-data-service';

/** The sheet of the mailbox and the composer. On a phone the page's header has its buttons. */
@Component({
  selector: 'communicator',
  imports: [Busy, I18nPipe, PageFrame, SvgUse, UIView, UiPageContainer],
  templateUrl: './communicator.html',
  styleUrl: './communicator.scss',
})
export class Communicator implements OnInit {
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  protected readonly communicator = inject(CommunicatorDataService);
  protected readonly device = inject(DeviceService);

  ngOnInit(): void {
    // Nothing waits for this: the page is drawn meanwhile, and a failure goes to reportFault.
    this.communicator.steps.openHandOver().catch(reportFault);
  }

  protected get isComposer(): boolean {
    return this._routeClassService.fullStateName === 'communicator.send';
  }

  /**
   * False in the mailbox whatever type is set. In the composer 'sms' gives true and 'email' false.
   */
  protected get isNotEmail(): boolean {
    return this.isComposer && this.communicator.recipientsData.messageType !== 'email';
  }

  protected newMessage(): void {
    this.communicator.steps.handleNewMessageButton().catch(reportFault);
  }

  /**
   * Leads out one level at a time: from the composer to the mailbox, from the mailbox home.
   */
  protected close(): void {
    if (this.isComposer) this._stateService.go('communicator.mailbox').catch(reportFault);
    else this._menuService.goHome();
  }
}
