/*
 * Chooses what the board shows from the service's current state: notices on top when there are
 * some, then the folder view, the flat list or the empty message. It starts no load itself and
 * passes the service's data straight to the children.
 */
import { Component, inject } from '@angular/core';
import { PermissionService } from '../../../core/session/permission-service';
import { SlNoticeboard } from '../../../screens/shared/sliders/sl-noticeboard/sl-noticeboard';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { NoticeboardService } from '../noticeboard-service';
import { BFolders } from './b-folders/b-folders';
import { LNoticeboard } from './l-noticeboard';

/** The board itself: the notices, and the documents with or without their folders. */
@Component({
  selector: 'noticeboard-list',
  imports: [BFolders, LNoticeboard, SlNoticeboard, UiEmpty],
  template: `
    @if (service.snippets.length) {
      <sl-noticeboard [list]="service.snippets" />
    }
    @if (hasFolders) {
      <b-folders [model]="service.folders" />
    } @else if (service.documents.length) {
      <l-noticeboard [documents]="service.documents" />
    } @else {
      <ui-empty icon="noticeboard" text="NOTICEBOARD.NO_DOCUMENTS" />
    }
  `,
  styleUrl: './noticeboard-list.scss',
})
export class NoticeboardList {
  protected readonly service = inject(NoticeboardService);
  /**
   * Read once, when the component is made. It is tested before the documents, so the folder view
   * appears even when documents is empty.
   */
  protected readonly hasFolders = inject(PermissionService).hasCapability('noticeboard.folders');
}
