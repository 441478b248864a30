import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { followOthers } from '../../../screens/services/follow-others';
import { TabItem } from '../../../screens/services/navigation-service';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { dayjs } from '../../../ui/dates/dates';
import { AttachmentsService } from '../../../ui/files/attachments-service';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { CalloutService } from '../callout-service';
import { TCallout } from '../tables/t-callout';
import { TCalloutReceived } from '../tables/t-callout-received';

/** The callouts that the user has received and sent. */
@Component({
  selector: 'employeecallout',
  imports: [BDateTimeSelect, Busy, I18nPipe, PageFrame, PageTabs, SvgUse, TCallout, TCalloutReceived, UiPageContainer],
  templateUrl: './employeecallout.html',
  styleUrl: './employeecallout.scss',
})
export class Employeecallout {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  protected readonly calloutService = inject(CalloutService);

  protected readonly menu: TabItem[] = [
    { name: 'CALLOUT.RECEIVED_CALLOUTS', params: { page: 'received' } },
    { name: 'CALLOUT.SENT_CALLOUTS', params: { page: 'sent' } },
  ];
  protected readonly shownDate = formats.libDate;
  protected fromDate = dayjs().format(formats.apiDate);
  protected untilDate = this.fromDate;
  protected readonly exporting = new Action('load');

  constructor() {
    followOthers((unseen) => this.calloutService.readAgain(unseen));
  }

  protected get showsReceived(): boolean {
    return !!this.calloutService.received && this._globals.params['page'] !== 'sent';
  }

  protected newCall(): void {
    const title = 'CALLOUT.NEW_CALLOUT';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-new-call', { isSave: true }, { title }));
  }

  protected export(): void {
    void this.exporting.run(async () => {
      const { result } = await this.calloutService.export(this.fromDate, this.untilDate);
      await this._attachmentsService.downloadExport(result);
    });
  }
}
