import { PagePart } from '../../core/routing/page-state';
import { Account } from './account';
import { AccountDetails } from './account-details';

export const accountPage: PagePart = {
  component: Account,
  resolve: [
    {
      token: 'personalPrepService',
      deps: [AccountDetails],
      resolveFn: (accountDetails: AccountDetails) => accountDetails.prepare(),
    },
  ],
};
