/*
 * Collects a document's fields, its visibility and at most one file, then creates the document or
 * changes a known one. Creating adds the record first and sends the file in chunks to the id it
 * got; changing compares with a fresh copy, asks about clashes and sends a file whole. _made,
 * _creating and _opened outlive a single try, so a repeated save goes on with the same document.
 * Afterwards the dialog closes and the list is brought up to date.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { Creation } from '../../../../core/flow/creation';
import { Opened } from '../../../../core/flow/opened';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RequestService } from '../../../../core/request/request-service';
import { BAttachments } from '../../../../ui/files/b-attachments/b-attachments';
import { extensionOf } from '../../../../ui/files/file-icon';
import { PickedDocuments, PickedFile } from '../../../../ui/files/held-document';
import { Upload } from '../../../../ui/files/upload';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { injectReplaceQuestion } from '../../../../ui/modals/replace-question';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { Id, NoticeboardDocument } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { VisibilityFields } from '../visibility-fields';

/**
 * A new document has no id until the server answers. For an old one the spread in save still
 * carries the id at run time, though the type hides it.
 */
type Fields = Omit<NoticeboardDocument, 'id'>;
/**
 * file_id exists for comparing only. It joins name and size, so report.pdf with 2048 bytes gives
 * "report.pdf 2048".
 */
type WithFileId = NoticeboardDocument & { file_id?: string };

/** Puts a document on the noticeboard, or changes the one that it is given. */
@Component({
  selector: 'f-document',
  imports: [BAttachments, BInputContainer, Busy, CancelDialog, I18nPipe, VisibilityFields, WithFloatLabel],
  templateUrl: './f-document.html',
  styles: '.caption { margin-block-end: var(--s1); color: var(--ink-soft); font-size: var(--t-note); }',
})
export class FDocument {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _list = inject(NoticeboardService).allDocuments;
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _isComplete = injectFormCheck('FORM_FIELD.FILL_FIELDS');
  /** The document that this form has made. When its upload breaks off, the next try goes to the same one. */
  private _made: NoticeboardDocument | undefined;

  readonly document = input<NoticeboardDocument>();

  protected readonly saving = new Action();
  /**
   * Looks for documents of exactly the same name; several can share one, so all matches are
   * returned.
   */
  private readonly _creating = new Creation<string>({
    known: () => this._list.known,
    read: async (name) => (await this._list.readAll()).filter((document) => document.name === name),
  });
  /**
   * Made by the first change and then kept, so that later tries still compare with the same
   * starting point.
   */
  private _opened: Opened<WithFileId> | undefined;
  protected readonly upload = new Upload();

  /** A document has one file, of any size. */
  protected onPicked({ documents }: PickedDocuments): void {
    // Several files are refused together and the earlier pick stays. An empty pick is let through
    // and clears the held file.
    if (documents.length > 1) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.SELECT_ONE_DOCUMENT' });
    } else if (!this.saving.isRunning) {
      // A pick during a save is ignored, because the running upload works with the same object.
      this.upload.documents = documents;
    }
  }

  protected save(
    form: HTMLFormElement,
    name: HTMLInputElement,
    position: HTMLInputElement,
    visibility: VisibilityFields,
  ): void {
    if (!this._isComplete(form)) return;
    const old = this.document();
    // Undefined when nothing was picked; the file's name, size and type then stay as they are in
    // the old document.
    const file = this.upload.documents[0] as PickedFile | undefined;
    // What an emptied position means: null when the old document had one, such as 3, so that
    // clearing it counts as a change; undefined when it had none, so that leaving it empty does
    // not.
    const noPosition = old?.position == null ? undefined : null;
    // Later entries win, so the form's values override the old document's. The position is tested
    // as text, which keeps an entered "0" as the number 0.
    const fields: Fields = {
      ...old,
      ...visibility.fields,
      ...(file && fileFields(file)),
      name: name.value,
      position: position.value ? position.valueAsNumber : noPosition,
    };
    // Shared by save, done and reload. It stays undefined if the work fails before a document is
    // complete.
    let saved: NoticeboardDocument | undefined;
    const save = async () => {
      const known = old ?? this._made;
      // A document made by an earlier try is treated like an old one, so the retry updates it and
      // does not add a second.
      if (known) saved = await this._change(known, fields, file, visibility);
      else {
        await this.upload.saveInSteps(() => this._createDocument(fields, file));
        saved = this._made;
      }
    };
    void this.saving.run(save, {
      done: () => {
        this._modalHandle.close();
        visibility.tellUnseen(saved);
      },
      // With a saved document only that one is shown anew, marked as uploaded if a file went along
      // or the old one had its file already. Otherwise the list is loaded again.
      reload: () => (saved ? this._list.showSaved({ ...saved, uploaded: !!file || old?.uploaded }) : this._list.load()),
      // Without its file the new document is listed all the same.
      undo: () => {
        if (this._made) void this._list.showSaved({ ...this._made, uploaded: false }).catch(reportFault);
      },
    });
  }

  private async _createDocument(fields: Fields, file?: PickedFile): Promise<void> {
    const reply = await this._creating.send(fields.name, (once) =>
      this._requestService.getData<{ document_id: Id }>('noticeboard', 'noticeboard_document_add', fields, once),
    );
    // An empty reply means that the document was found and not newly added, so its id comes from
    // the match.
    const id = reply?.document_id ?? this._creating.found!.id;
    // Set before the file is sent: if a chunk fails, the next save and undo both need to know this
    // document.
    this._made = { ...fields, id };
    // What an earlier try has made, whose answer was lost, may hold other fields and a part of the file.
    if (!reply) return this._updateDocument({ ...fields, id }, file);
    const addChunk = ({ content }: { content?: string }) =>
      this._requestService.getData('noticeboard', 'noticeboard_document_chunk_add', { id, content });
    await this.upload.send({
      target: { id },
      opensWithFirstChunk: true,
      // The record exists already, so the first chunk goes by the same request as the others, and
      // the known id is returned in the form that create has to give.
      create: (first) => addChunk(first).then(() => ({ attachment_id: id })),
      addChunk,
    });
  }

  /** A colleague may have changed the document, or replaced its file, while its form was open. */
  private _change(
    old: NoticeboardDocument,
    fields: Fields,
    file: PickedFile | undefined,
    visibility: VisibilityFields,
  ): Promise<NoticeboardDocument> {
    // Assigned only once; a retry must not move the starting point to a newer state.
    this._opened ??= new Opened(withFileId(visibility.unchanged(old)));
    const ask = this._askToReplace({
      name: 'DOCUMENT.NAME',
      position: 'DOCUMENT.DISPLAY_POSITION',
      file_id: 'DOCUMENT.CONTENT',
      ...visibility.names,
    });
    // Tells whose file the document keeps. Without a picked file it starts as true, so if a.pdf
    // was replaced by b.pdf meanwhile, saving a new name writes b.pdf's details and not the
    // outdated ones.
    let isTheirs = !file;
    return this._opened.save(withFileId({ ...fields, id: old.id }), {
      read: async () => withFileId(visibility.unchanged(await this._list.fresh(old))),
      write: async (changed, now) => {
        const { filename, filesize, mime_type } = isTheirs ? now : fields;
        // The comparison's file_id must not reach the server as a value, so it is overwritten
        // along with external_url.
        const unsent = { file_id: undefined, external_url: undefined };
        const document = { ...changed, filename, filesize, mime_type, ...unsent };
        // When the other file is kept, none is passed, so content stays undefined even though one
        // was picked.
        await this._updateDocument(document, isTheirs ? undefined : file);
        return document;
      },
      replaces: async (clashes) => {
        const replaced = await ask(clashes);
        // A clash over the file that was not answered with a replacement keeps the colleague's
        // file. Once true it stays true, and write reads it when it is called.
        isTheirs ||= clashes.some((clash) => clash.path[0] === 'file_id' && !replaced.includes(clash));
        return replaced;
      },
    });
  }

  /** Here the file goes whole. */
  private async _updateDocument(document: NoticeboardDocument, file?: PickedFile): Promise<void> {
    // Without a file the content is undefined and only the fields are changed.
    const content = file && (await this.upload.contentOf(file));
    await this._requestService.getData('noticeboard', 'noticeboard_document_update', { ...document, content });
  }
}

/** A file is replaced as a whole, and one of the same name can be another. */
const withFileId = (document: NoticeboardDocument): WithFileId => ({
  ...document,
  file_id: `${document.filename} ${document.filesize}`,
});

/**
 * Browsers leave type empty for kinds they don't know, hence || and not ??; the type is then built
 * from the file's extension.
 */
function fileFields({ name, size, type }: PickedFile) {
  return { filename: name, filesize: size, mime_type: type || `application/${extensionOf(name)}` };
}
