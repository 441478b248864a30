import { Component, inject } from '@angular/core';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { fetchQuery } from '../../core/store/use-query';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson } from '../../screens/services/load-for-person';
import { ClosePage } from '../../screens/shared/close-page';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { cateringApi, poundsOf } from './catering-api';
import { CateringTransactionsTable } from './catering-transactions-table';

/** A learner's lunch account: what is left, and what was bought. */
@Component({
  selector: 'catering',
  imports: [CateringTransactionsTable, ClosePage, ColonPipe, I18nPipe, PageFrame, PrChildSelector, UiPageContainer],
  template: `
    <page-frame>
      <pr-child-selector />
      @if (account.value; as account) {
        <ui-page-container>
          <h2 sheetHead>
            {{ 'CATERING.BALANCE' | i18n | colon }}
            <bdi>{{ poundsOf(account.balance ?? 0) }}</bdi>
          </h2>
          <button sheetHead closePage></button>
          @if (account.transactions) {
            <catering-transactions-table [transactions]="account.transactions" />
          }
        </ui-page-container>
      }
    </page-frame>
  `,
  styles: 'h2 bdi { font-size: var(--t-show); }',
})
export class CateringPage {
  private readonly _userService = inject(UserService);

  protected readonly poundsOf = poundsOf;
  protected readonly account = loadForPerson(() => {
    const { user } = this._userService;
    const learner = user?.activeStudent ?? user?.activeChild;
    return fetchQuery(cateringApi.endpoints.getCatering, learner ? { learner_id: learner.id } : {});
  });
}
