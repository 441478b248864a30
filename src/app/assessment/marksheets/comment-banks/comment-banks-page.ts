/*
 * Shows the comment bank editor in the marksheetsRight view and fills its yearGroups by asking the
 * bank without any params, with an empty list to fall back on.
 */
import { PagePart } from '../../../core/routing/page-state';
import { pageLoad } from '../../../screens/services/page-loads';
import { BCommentBanks } from './b-comment-banks';
import { CommentBankService } from './comment-bank-service';

export const commentBanksPage: PagePart = {
  views: { marksheetsRight: { component: BCommentBanks } },
  resolve: [
    pageLoad(
      'yearGroups',
      async ({ get }) => (await get(CommentBankService).getMarksheetCommentBanksFromDb()).year_groups,
      { otherwise: [] },
    ),
  ],
};
