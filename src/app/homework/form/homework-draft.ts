import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { HeldDocument } from '../../ui/files/held-document';
import { Upload } from '../../ui/files/upload';
import { Id } from '../services/homework-records';
import { HomeworkFormModel, creationParams, updateParams } from './homework-model';

/** What a form hands to its opener. */
export interface FilledForm {
  model: HomeworkFormModel;
  upload: Upload;
}

type Saved = { homework_id?: Id };

/**
 * The homework of one opened form on its way to the school: the record, then its files, and the release last, so that
 * no learner sees half of it. It remembers how far a try has come, and the next one goes on from there.
 */
export class HomeworkDraft {
  /** Whom the last creation was for, and which attachments of the original it has been given. */
  private _learners = '';
  private _cloned = new Set<HeldDocument>();
  private _homeworkId: Id | null;

  /** @param _editedId the homework to change; without it a new one is made */
  constructor(
    private readonly _requestService: Pick<RequestService, 'getData'>,
    private readonly _editedId: Id | null = null,
  ) {
    this._homeworkId = _editedId;
  }

  /** The school has it, if perhaps only in part. */
  get exists(): boolean {
    return this._homeworkId !== null;
  }

  async addHomework(form: FilledForm, learnerIds: Id[]): Promise<void> {
    const learners = learnerIds.map(String).sort().join();
    // An update can neither change the learners nor take a copied attachment back.
    const isSame =
      learners === this._learners && [...this._cloned].every((held) => form.upload.documents.includes(held));
    if (this.exists && isSame) return this.updateHomework(form);
    const params = creationParams(form.model, learnerIds);
    const { homework_id } = await this._requestService.getData<Required<Saved>>('homework', 'homeworkCreate', params);
    this._homeworkId = homework_id;
    this._learners = learners;
    this._cloned = new Set();
    await this._complete(form, homework_id);
  }

  async updateHomework(form: FilledForm): Promise<void> {
    const id = this._homeworkId!;
    const reply = await this._requestService.getData<Saved>('homework', 'homeworkUpdate', updateParams(form.model, id));
    this._homeworkId = reply.homework_id ?? id;
    await this._complete(form, this._homeworkId);
  }

  /** Takes a file from the form, and from this homework if it has it; true then. The original of a copy keeps its own. */
  async removeAttachment(attachment: HeldDocument, upload: Upload): Promise<boolean> {
    const attachment_id = attachment.attachment_id ?? (this._editedId === null ? null : attachment.id);
    const isSent = attachment_id != null;
    if (isSent) await this._discard({ homework_id: this._homeworkId, ...attachment.target, attachment_id });
    upload.deleteDocument(attachment);
    return isSent;
  }

  /** Ends only when all its calls have, so that the next try meets none of them. */
  private async _complete({ model: { available_date }, upload }: FilledForm, homework_id: Id): Promise<void> {
    const cloning = this._sendClonedAttachments(upload, homework_id);
    const cloningEnded = cloning.catch(reportFault);
    try {
      await upload.send({
        target: { homework_id },
        create: (params) => this._requestService.getData('homework', 'homeworkAttachmentCreate', params),
        addChunk: (params) => this._requestService.getData('homework', 'homeworkAttachmentChunkAdd', params),
        discard: (params) => this._discard(params),
        finish: async () => {
          await cloning;
          const params = { homework_id, ...(available_date && { available_date }) };
          await this._requestService.getData('homework', 'homeworkRelease', params);
        },
      });
    } finally {
      await cloningEnded;
    }
  }

  private async _sendClonedAttachments(upload: Upload, homework_id: Id): Promise<void> {
    if (this._editedId !== null) return;
    for (const held of upload.documents.filter((held) => held.id != null && !this._cloned.has(held)).reverse()) {
      upload.goOn();
      await this._requestService.getData('homework', 'homeworkAttachmentClone', {
        homework_id,
        attachment_id: held.id,
      });
      this._cloned.add(held);
    }
  }

  private _discard(params: Record<string, unknown>): Promise<unknown> {
    return this._requestService.getData('homework', 'homeworkAttachmentDelete', params);
  }
}
