/*
 * Holds the two managers' pages, which share one entry rule and fill the same named view of the
 * noticeboard's sheet.
 */
import { PagePart } from '../../../core/routing/page-state';
import { noticeboardConstants } from '../noticeboard-constants';
import { NoticeboardService } from '../noticeboard-service';
import { TManageDocuments } from './t-manage-documents/t-manage-documents';
import { TManageSnippets } from './t-manage-snippets/t-manage-snippets';

/**
 * Undefined lets the move go on; the state name sends it to the noticeboard's list instead.
 */
const redirectTo: PagePart['redirectTo'] = (move) =>
  move.injector().get<NoticeboardService>(NoticeboardService).hasManagersLists
    ? undefined
    : noticeboardConstants.states.NOTICEBOARD;

export const snippetsPage: PagePart = { redirectTo, views: { content: { component: TManageSnippets } } };

export const documentsPage: PagePart = { redirectTo, views: { content: { component: TManageDocuments } } };
