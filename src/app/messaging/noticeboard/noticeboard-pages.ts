/*
 * Describes the sheet and the board inside it, and loads the board's data before the list page is
 * shown.
 */
import { PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { pageLoad } from '../../screens/services/page-loads';
import { whenLeft } from '../../screens/services/when-left';
import { NoticeboardList } from './board/noticeboard-list';
import { Noticeboard } from './noticeboard';
import { ROOT_FOLDER } from './noticeboard-records';
import { NoticeboardService } from './noticeboard-service';

export const noticeboardPage: PagePart = {
  component: Noticeboard,
  onExit: whenLeft('noticeboard', NoticeboardService),
};

export const listPage: PagePart = {
  views: { content: { component: NoticeboardList } },
  resolve: [
    pageLoad('noticeboardPrepService', ({ get }) => {
      // The service takes notices from a reply only while it has none, so without this reset a
      // later visit could keep the old ones.
      const service = get(NoticeboardService);
      // They stay while folders change, but each visit begins with those of now.
      service.snippets = [];
      // Users with folders start at the root; others get one flat list of documents.
      return get(PermissionService).hasCapability('noticeboard.folders')
        ? service.getNoticeboardFolders({ folder_id: ROOT_FOLDER })
        : service.getNoticeboardDocuments();
    }),
  ],
};
