/*
 * Keeps the state of the noticeboard and makes its server calls. The board's listings pass through
 * _list, which fills the notices and hands the reply on to set either documents or folders. The
 * managers' tables work on two ManagedList objects, which read through _getAll and get their items
 * labelled with the audience in words. One instance serves the whole app, so initValues has to put
 * all of this back to the start when the page is left.
 */
import { Injectable, inject } from '@angular/core';
import { Latest } from '../../core/flow/latest';
import { LanguageService } from '../../core/i18n/language-service';
import { Once } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { EstablishmentService } from '../../core/session/establishment-service';
import { PermissionService } from '../../core/session/permission-service';
import { RestoreService } from '../../core/session/restore-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { NotificationService } from '../../ui/notifications/notification-service';
import { AudienceSource, audienceLabels } from './audience';
import { ManagedList } from './managed-list';
import {
  FolderListing,
  Id,
  NoticeboardDocument,
  NoticeboardFolder,
  NoticeboardFolderListing,
  NoticeboardItem,
  NoticeboardLocation,
  NoticeboardSnippet,
} from './noticeboard-records';

/**
 * Any part may be missing or null, so the readers of a reply put an empty list or object in its
 * place.
 */
interface Listing {
  snippets?: NoticeboardSnippet[] | null;
  noticeboard?: NoticeboardDocument[] | null;
  folders?: NoticeboardFolder[] | null;
  location?: NoticeboardLocation | null;
  /** The demo has one answer for all folders, so that holds the others too. */
  demo_folders?: Record<Id, Listing>;
}

interface ManagersReply {
  snippets?: NoticeboardSnippet[] | null;
  docs?: NoticeboardDocument[] | null;
  options?: { parent_learner_status?: string[] | null } | null;
}

/** What the noticeboard shows, for as long as its page is open, and the calls that change it. */
@Injectable({ providedIn: 'root' })
export class NoticeboardService {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _establishmentService = inject(EstablishmentService);
  private readonly _languageService = inject(LanguageService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _requestService = inject(RequestService);

  /**
   * Shared by both kinds of listing, with folders and without, so that they count as one sequence
   * of loads.
   */
  readonly listing = new Latest();
  snippets!: NoticeboardSnippet[];
  /** What is shown to those who have no folders. */
  documents!: NoticeboardDocument[];
  folders!: NoticeboardFolderListing;
  allSnippets!: ManagedList<NoticeboardSnippet>;
  allDocuments!: ManagedList<NoticeboardDocument>;
  /** The statuses that parents can be chosen by; they come with a manager's list. */
  parentLearnerStatus!: string[];

  /**
   * The fields marked with ! get their first values from initValues, so it runs before the service
   * is registered under its name.
   */
  constructor() {
    this.initValues();
    inject(RestoreService).register('noticeboardService', this);
  }

  /**
   * Makes new ManagedList objects instead of emptying the old ones. Whoever kept a reference to an
   * old list goes on with that one and sees none of the new one's items.
   */
  initValues(): void {
    // Dropped before the fields are emptied, so that a listing still on its way does not fill them
    // again.
    this.listing.drop();
    this.snippets = [];
    this.documents = [];
    this.folders = { folders: [], location: {}, documents: [] };
    const tellGone = () =>
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.ITEM_GONE' });
    // Its three functions read the whole list, label an item that was just sent, and tell the user
    // that an item has gone. The reader labels its items itself.
    this.allSnippets = new ManagedList(
      () => this._getAll('noticeboard_snippets', (reply) => reply.snippets),
      (snippet) => this._labelled(snippet),
      tellGone,
    );
    this.allDocuments = new ManagedList(
      () => this._getAll('noticeboard_documents', (reply) => reply.docs),
      (document) => this._labelled(document),
      tellGone,
    );
    this.parentLearnerStatus = [];
  }

  leave(): void {
    this.initValues();
  }

  /** The demo answers none of the managers' calls. */
  get hasManagersLists(): boolean {
    // The tabs and the redirect of the managers' pages both ask this, so a hidden tab and a
    // refused address go together.
    return !this._demoModeService.isDemoMode && this._permissionService.hasCapability('noticeboard.manager');
  }

  /**
   * Built anew on each read, so it holds the statuses and year groups of that moment; without an
   * establishment there are no years.
   */
  get audienceSource(): AudienceSource {
    return {
      statuses: this.parentLearnerStatus,
      years: this._establishmentService.establishment?.year_groups ?? [],
      translate: (key, params) => this._languageService.translate(key, params),
    };
  }

  getNoticeboardDocuments(): Promise<boolean> {
    return this._list({}, (reply) => (this.documents = reply.noticeboard ?? []));
  }

  /**
   * The id is needed twice: the server gets it in the params, and _ofFolder uses it to find the
   * folder in a demo reply.
   */
  getNoticeboardFolders(params: { folder_id: Id; manage?: true }): Promise<boolean> {
    return this._list(params, (reply) => {
      const listing = this._ofFolder(reply, params.folder_id);
      this.folders = { ...foldersOf(listing), documents: listing.noticeboard ?? [] };
    });
  }

  /**
   * Fetches the file when asked for, as the listings hold only its details.
   */
  async download(id: Id): Promise<void> {
    const reply = await this._requestService.getData<{ document?: DownloadableDocument | null }>(
      'noticeboard',
      'noticeboard_file',
      { id, format: 2 },
    );
    const { document } = reply;
    // One of the three is enough to download from; a reply with none of them, or without a
    // document, ends in an error message.
    if (document?.content || document?.document || document?.url)
      await this._attachmentsService.downloadDocument(document);
    else void this._notificationService.showErrorNotification({ text: 'NOTICEBOARD.NO_FILE' });
  }

  /**
   * Returns the listing without touching folders or listing, so folders can be browsed in a dialog
   * while the page behind it stays as it is.
   */
  async getDocumentFoldersFromDb(folder_id: Id): Promise<FolderListing> {
    const reply = await this._requestService.getData<Listing>('noticeboard', 'noticeboard_document_folders', {
      folder_id,
    });
    return foldersOf(this._ofFolder(reply, folder_id));
  }

  createFolder(folder: { name: string; parent_folder_id: Id }, once: Once): Promise<unknown> {
    return this._requestService.getData('noticeboard', 'noticeboard_document_folder_create', folder, once);
  }

  /**
   * One call both renames and moves, depending on which of the optional fields is given.
   */
  updateFolder(change: { folder_id: Id; name?: string; parent_folder_id?: Id }): Promise<unknown> {
    return this._requestService.getData('noticeboard', 'noticeboard_document_folder_update', change);
  }

  deleteFolder(folder_id: Id): Promise<unknown> {
    return this._requestService.getData('noticeboard', 'noticeboard_document_folder_delete', { folder_id });
  }

  /** The call takes the name too, which a colleague may have changed since the list was read. */
  async moveDocument(document: NoticeboardDocument, parent_folder_id: Id): Promise<unknown> {
    // Reads the whole list to find the document. If it has gone, fresh takes its row away, tells
    // the user and throws, so no update is sent.
    const { id, name } = await this.allDocuments.fresh(document);
    return this._requestService.getData('noticeboard', 'noticeboard_document_update', { id, parent_folder_id, name });
  }

  /** The notices of the first listing stay while folders change. */
  private _list(params: Record<string, unknown>, take: (reply: Listing) => void): Promise<boolean> {
    return this.listing.run(
      () => this._requestService.getData<Listing>('noticeboard', 'noticeboard', params),
      (reply) => {
        // If the first reply brought three notices and the next folder's reply brings none, the
        // three stay. While there are none, each reply may still supply them.
        if (!this.snippets.length) this.snippets = reply.snippets ?? [];
        take(reply);
      },
    );
  }

  /**
   * In demo mode the reply's entry for this id is used if there is one; an unknown id, or a real
   * reply, gives the reply itself.
   */
  private _ofFolder(reply: Listing, id: Id): Listing {
    return (this._demoModeService.isDemoMode && reply.demo_folders?.[id]) || reply;
  }

  private async _getAll<T extends NoticeboardItem>(
    method: 'noticeboard_snippets' | 'noticeboard_documents',
    itemsOf: (reply: ManagersReply) => T[] | null | undefined,
  ): Promise<T[]> {
    const reply = await this._requestService.getData<ManagersReply>('noticeboard', method);
    // Must come before the map below, because the labels are made from audienceSource, which reads
    // these statuses. Both lists write here, and a reply without options empties it.
    this.parentLearnerStatus = reply.options?.parent_learner_status ?? [];
    return (itemsOf(reply) ?? []).map((item) => this._labelled(item));
  }

  /**
   * Returns a copy with for_persons replaced, so the item passed in keeps its old value.
   */
  private _labelled<T extends NoticeboardItem>(item: T): T {
    return { ...item, for_persons: audienceLabels(item, this.audienceSource) };
  }
}

function foldersOf({ folders, location }: Listing): FolderListing {
  return { folders: folders ?? [], location: location ?? {} };
}
