/*
 * Plays the server for its own uploads, so that sending, success and refusal can be seen without
 * one. `send` runs the upload through an `Action` and gives it a road whose two calls both end in
 * `_answer`, which waits, may refuse, and otherwise notes the call in `sent`. The downloads go
 * through the injected service, with awkward names and contents. Most other fields are starting
 * values for the template.
 */
import { Component, inject } from '@angular/core';
import { markTold, reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { AttachmentsService } from '../../files/attachments-service';
import { BAttachments } from '../../files/b-attachments/b-attachments';
import { LAttachments, ServerAttachment } from '../../files/l-attachments/l-attachments';
import { Upload } from '../../files/upload';
import { UploadRoad } from '../../files/upload-road';
import { Busy } from '../../forms/busy';
import { isFormComplete } from '../../forms/is-form-complete';
import { CleanHtml } from '../../rich-text/clean-html/clean-html';
import { EditorHandle } from '../../rich-text/editor-handle';
import { FRichText } from '../../rich-text/f-rich-text/f-rich-text';

/** Files and formatted text in their states. */
@Component({
  selector: 'kit-files',
  imports: [BAttachments, Busy, CleanHtml, FRichText, LAttachments],
  templateUrl: './kit-files.html',
  styleUrl: './kit-files.scss',
})
export class KitFiles {
  readonly attachmentsService = inject(AttachmentsService);

  /** What a server would have got: file names, and how many letters each call carried. */
  readonly sent: string[] = [];
  /**
   * Calls are counted only while this is on. The third one counted is refused and turns it off, so
   * the next call goes through.
   */
  refusesThird = false;
  outcome = '';

  readonly sending = new Action();
  readonly upload = new Upload();
  readonly other = new Upload();
  readonly halfSent = new Upload();
  readonly received: ServerAttachment[] = [
    { id: 1, filename: 'Letter to parents about the residential trip to the Lake District in the spring.pdf' },
    { id: 2, filename: 'Kit list.docx', isLoading: true },
  ];

  text = '<p>Read chapter 4, <b>then</b> answer the questions on <a href="https://example.org">this page</a>.</p>';
  required = '';
  stamped = '';
  editor: EditorHandle | null = null;
  readonly foreign =
    '<h3>From the server</h3><p style="color: #a23a7a">Looks stay, <a href="https://example.org">links</a> open ' +
    'beside the client.</p><ul><li>One</li><li>Two</li></ul><img src="data:," onerror="alert(1)" alt=""><script>alert(1)</' +
    'script><div style="position: fixed; inset: 0 0 auto auto">Not over the page</div>';

  private readonly _road: UploadRoad = {
    target: { homework_id: 1 },
    // Notes the name and the length of the content: 1000 letters of `Map.pdf` give `Map.pdf 1000`,
    // and missing content gives 0. A further piece of that length is noted as `+1000`.
    create: (params) => this._answer(`${params.filename} ${params.content?.length ?? 0}`, { attachment_id: 7 }),
    addChunk: ({ content }) => this._answer(`+${content.length}`, {}),
  };

  private _calls = 0;

  constructor() {
    const name = 'Map of the river Severn and its tributaries, from the source to the estuary.pdf';
    this.halfSent.documents = [{ name, uploaded: false }];
  }

  /**
   * After success the documents are cleared; after a break this method leaves them in place and
   * changes only the outcome.
   */
  send(): void {
    this.outcome = 'Sending';
    void this.sending.run(() => this.upload.send(this._road), {
      done: () => {
        this.upload.clearDocuments();
        this.outcome = 'All sent';
      },
      undo: () => (this.outcome = 'Broke off'),
    });
  }

  /**
   * Without `preventDefault` the browser would submit the form itself and load a page.
   */
  save(event: Event): void {
    event.preventDefault();
    isFormComplete(event.target as HTMLFormElement);
  }

  /**
   * The cells hold quotes, letters beyond ASCII and a null, and the name has a colon and a slash,
   * which not every system allows in file names.
   */
  downloadList(): void {
    void this.attachmentsService.downloadCSV(
      [
        ['Name', 'Note'],
        ['Zoë "Zo" Ångström', null],
      ],
      '8B: marks 1/2',
    );
  }

  downloadLetter(): void {
    void this.attachmentsService.downloadDocument({ filename: 'letter.final.doc', content: btoa('%PDF-1.4') });
  }

  /**
   * A percent sign is not part of base64, so this content cannot be decoded; a rejected promise
   * ends in `reportFault`.
   */
  downloadBroken(): void {
    void this.attachmentsService.downloadDocument({ filename: 'letter', content: '%%%' }).catch(reportFault);
  }

  private async _answer<R>(call: string, reply: R): Promise<R> {
    await new Promise((resolve) => setTimeout(resolve, 250));
    if (this.refusesThird && ++this._calls === 3) {
      this.refusesThird = false;
      throw markTold(new Error('Refused'));
    }
    // A refused call has thrown before this line, so `sent` lists only what got through.
    this.sent.push(call);
    return reply;
  }
}
