import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { UNSEEN } from '../../core/request/once';
import { isUnanswered } from '../../core/request/request-error';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { StatusService } from '../../core/session/status-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { DeviceService } from '../../ui/layout/device-service';
import { CommunicatorMessage, Folder, MailboxUser, Pagination, getUserId, prepareMessage } from './message-records';
import { MAX_PAGINATION_LENGTH, generatePagination } from './page-window';

const PER_PAGE = 10;

/** Whose folder is shown, and which. It changes together with the messages, so a list never has another's name. */
interface View {
  folder: Folder;
  archived: boolean;
  /** Nobody stands for the signed-in user. */
  user: MailboxUser | null;
}

interface LoadParams {
  page?: number;
  /** The message that a push names; it is opened at every width. */
  newMessageId?: string;
}

/** The message that is being read stays open. */
type KeepsOpen = boolean | 'also none';

interface FolderReply {
  messages?: CommunicatorMessage[] | null;
  pagination?: Pagination | null;
}

const OWN_INBOX: View = { folder: 'received', archived: false, user: null };

/** The loaded page of a folder and the open message. Of its loads only the last one asked for counts. */
@Injectable({ providedIn: 'root' })
export class Mailbox {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _deviceService = inject(DeviceService);
  private readonly _requestService = inject(RequestService);
  private readonly _statusService = inject(StatusService);
  private readonly _userService = inject(UserService);
  private readonly _loads = new Latest();
  private readonly _marking = new Set<string>();
  private _view = OWN_INBOX;

  messages: CommunicatorMessage[] = [];
  pagination: Pagination = {};
  visiblePages: number[] = [];
  selectedMessage: CommunicatorMessage | null = null;
  /** The parents whose mailboxes the user may look into. */
  parents: MailboxUser[] = [];

  get isLoading(): boolean {
    return this._loads.isRunning;
  }

  get viewedMessagesType(): Folder {
    return this._view.folder;
  }

  get archived(): boolean {
    return this._view.archived;
  }

  get selectedUser(): MailboxUser | null {
    return this._view.user ?? this._userService.user?.data ?? null;
  }

  ownMailbox(): boolean {
    return !this._view.user;
  }

  hideNavigateButtons(): boolean {
    return (this.pagination.total_pages ?? 0) <= MAX_PAGINATION_LENGTH;
  }

  reset(): void {
    this._loads.drop();
    this._view = OWN_INBOX;
    this.messages = [];
    this.pagination = {};
    this.visiblePages = [];
    this.selectedMessage = null;
    this.parents = [];
  }

  /** A new message lies in one's own mailbox, and not in its archive. */
  getInboxFromDb(params: LoadParams = {}): Promise<boolean> {
    return this._load(params.newMessageId ? OWN_INBOX : { folder: 'received' }, params);
  }

  /** The user's latest messages, whatever is shown. */
  async readSent(unseen?: typeof UNSEEN): Promise<CommunicatorMessage[]> {
    return (await this._fetch({ ...OWN_INBOX, folder: 'sent' }, {}, unseen)).messages ?? [];
  }

  toggleMessagesType(folder: Folder): Promise<boolean> {
    return this._load({ folder });
  }

  /** What has come, to oneself or to whose mailbox is shown. Whoever is reading a message there goes on with it. */
  showNew(user = this._view.user): Promise<boolean> {
    return this._load({ ...OWN_INBOX, user }, {}, true);
  }

  /** As on a new day. With nobody there, a message that it opened would count as read. */
  readAgain(): Promise<boolean> {
    return this._load({}, { page: this._page }, 'also none');
  }

  showArchive(archived: boolean): Promise<boolean> {
    return this._load({ folder: 'received', archived });
  }

  /** A learner or a parent may have the same number as the signed-in member of staff. */
  selectUser(user: MailboxUser): Promise<boolean> {
    const isOwn = sameId(getUserId(user)['employee_id'], this._userService.user?.id);
    return this._load({ user: isOwn ? null : user });
  }

  async getPage(page: number | null | undefined): Promise<void> {
    if (page && !this.isLoading && !sameId(page, this.pagination.current_page)) await this._load({}, { page });
  }

  openMessage(id: string | undefined): void {
    this.selectedMessage = this._find(id) ?? null;
  }

  async markMessagesAsRead(): Promise<void> {
    await this._requestService.getData('messages', 'messageMarkAllRead');
    if (this.ownMailbox()) for (const message of this._received) message.read = true;
    this._countUnread(() => 0);
  }

  async markMessageAsRead(id: string): Promise<void> {
    // Opened again while its mark is on the way, it is still one message for the badge.
    if (this._marking.has(id)) return;
    const { user } = this._view;
    this._marking.add(id);
    try {
      await this._requestService.getData('messages', 'messageMarkRead', { message_id: id });
    } finally {
      this._marking.delete(id);
    }
    const message = this._received.find((loaded) => sameId(loaded.id, id));
    if (message && user === this._view.user) message.read = true;
    if (!user) this._countUnread((count) => Math.max(0, count - 1));
  }

  /** Puts a message into the archive, or takes it out where the archive is shown. */
  async messageArchive(id: string): Promise<void> {
    const view = this._view;
    await this._requestService.getData('messages', 'messageArchive', { message_id: id, archived: !view.archived });
    if (!this._isShown(view)) return;
    if (this._deviceService.isMobileScreen() && this.selectedMessage?.id === id) this.selectedMessage = null;
    const isPageGone = this._page > 1 && this.messages.every((message) => sameId(message.id, id));
    await this._load({}, { page: isPageGone ? this._page - 1 : this._page });
  }

  /** Stops a message that waits for its time. By then it may have gone out, or an earlier press may have stopped it. */
  async messageAbort(id: string): Promise<void> {
    const view = this._view;
    try {
      await this._requestService.getData('messages', 'messageAbort', { message_id: id });
    } catch (failure) {
      await this._readAgain(view);
      throw failure;
    }
    if (this._isShown(view)) await this._load({});
  }

  /** Nobody can take it out of the log again, so after a lost answer the list tells whether it is there. */
  async sendMessageLog(params: { message_recipient_id: string }): Promise<void> {
    const view = this._view;
    try {
      await this._requestService.getData('messages', 'messageLog', params);
    } catch (failure) {
      if (isUnanswered(failure)) await this._readAgain(view);
      throw failure;
    }
  }

  getAttachmentFromDB(ids: { message_id: string; attachment_id: string | number }) {
    const params = { ...ids, format: 2 };
    return this._requestService.getData<{ attachment: DownloadableDocument }>('messages', 'attachmentFetch', params);
  }

  private get _page(): number {
    return Number(this.pagination.current_page ?? 1);
  }

  private get _received(): CommunicatorMessage[] {
    return this._view.folder === 'received' ? this.messages : [];
  }

  private _find(id: string | undefined): CommunicatorMessage | undefined {
    return this.messages.find((message) => sameId(message.id, id));
  }

  /** The user has neither turned to another folder meanwhile nor is on the way to one. */
  private _isShown(view: View): boolean {
    return !this.isLoading && this.messages.length > 0 && isSameView(view, this._view);
  }

  /** The page that is shown, after a failure. */
  private async _readAgain(view: View): Promise<void> {
    if (this._isShown(view)) await this._load({}, { page: this._page }, true).catch(reportFault);
  }

  private _countUnread(change: (count: number) => number): void {
    const { status } = this._statusService;
    if (status) status.new_messages = change(status.new_messages ?? 0);
  }

  private _load(change: Partial<View>, params: LoadParams = {}, keepsOpen: KeepsOpen = false): Promise<boolean> {
    const view = { ...this._view, ...change };
    return this._loads.run(
      () => this._fetch(view, params),
      (reply) => this._show(view, reply, params, keepsOpen),
    );
  }

  private _fetch({ folder, archived, user }: View, params: LoadParams, unseen?: typeof UNSEEN): Promise<FolderReply> {
    const isInbox = folder === 'received';
    const all = {
      ...(isInbox && { page: 1, per_page: PER_PAGE, ...(archived && { archived }) }),
      ...params,
      ...(user && getUserId(user)),
      ...(this._demoModeService.isDemoMode && { currentType: this._userService.userRoles?.[0] }),
    };
    return this._requestService.getData<FolderReply>('messages', isInbox ? 'inbox' : 'outbox', all, unseen);
  }

  private _show(
    view: View,
    { messages, pagination }: FolderReply,
    { page = 1, newMessageId }: LoadParams,
    keepsOpen: KeepsOpen,
  ): void {
    const shown = isSameView(view, this._view) ? this.selectedMessage : null;
    this._view = view;
    this.messages = messages ?? [];
    for (const message of this.messages) prepareMessage(message, view.folder);
    this.pagination = pagination ?? {};
    this.visiblePages = generatePagination(this.visiblePages, Number(page), Number(pagination?.total_pages ?? 0));
    // A sent message that has left its list was stopped.
    if (keepsOpen && shown && (view.folder === 'received' || this._find(shown.id))) {
      // The same record, so that the message stays as far down as it was read.
      this.messages = this.messages.map((one) => (sameId(one.id, shown.id) ? Object.assign(shown, one) : one));
      return;
    }
    const opensFirst = keepsOpen !== 'also none' && !this._deviceService.isMobileScreen();
    this.openMessage(newMessageId ?? (opensFirst ? this.messages[0]?.id : shown?.id));
    const open = this.selectedMessage;
    if (open && !open.read && view.folder === 'received') this.markMessageAsRead(open.id).catch(reportFault);
  }
}

function isSameView(one: View, other: View): boolean {
  return one.folder === other.folder && one.archived === other.archived && one.user === other.user;
}
