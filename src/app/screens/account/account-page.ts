import { PagePart } from '../../core/routing/page-state';
import { Account } from './account';
import { personalLoad } from '../services/account-details';

export const accountPage: PagePart = {
  component: Account,
  resolve: [personalLoad],
};
