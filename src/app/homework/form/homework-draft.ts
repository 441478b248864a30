import { Injector } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Creation } from '../../core/flow/creation';
import { Once } from '../../core/request/once';
import { isUnanswered } from '../../core/request/request-error';
import { RequestService } from '../../core/request/request-service';
import { sameId } from '../../core/utilities/same-id';
import { HeldDocument, nameOf } from '../../ui/files/held-document';
import { Upload } from '../../ui/files/upload';
import { HomeworkAttachment, HomeworkItem, HomeworkList, Id } from '../services/homework-records';
import { HomeworkFormModel, creationParams, updateParams } from './homework-model';

/** What a form hands to its opener. */
export interface FilledForm {
  model: HomeworkFormModel;
  upload: Upload;
}

type Saved = { homework_id?: Id };
type Details = { homework?: HomeworkItem };
type Tried = Pick<HomeworkFormModel, 'activity' | 'due_date'> & { learners: string };

const namesOf = (ids: readonly Id[]) => ids.map(String).sort().join();

/**
 * The homework of one opened form on its way to the school: the record, then its files, and the release last, so that
 * no learner sees half of it. It remembers how far a try has come, and the next one goes on from there.
 */
export class HomeworkDraft {
  /** Whom the last creation was for, and which attachments of the original it has been given. */
  private _learners = '';
  private _cloned = new Set<HeldDocument>();
  /** Those too of which no answer has told. */
  private _mayHave = new Set<HeldDocument>();
  private readonly _cloning = new WeakMap<HeldDocument, Creation<string>>();
  private _homeworkId: Id | null;
  private readonly _creating: Creation<Tried>;
  /** The first try to create it that had no answer: the school may have it. */
  private _lost: Tried | null = null;

  /** @param _editedId the homework to change; without it a new one is made */
  constructor(
    private readonly _requestService: Pick<RequestService, 'getData'>,
    private readonly _injector: Injector,
    private readonly _editedId: Id | null = null,
  ) {
    this._homeworkId = _editedId;
    this._creating = new Creation({ known: () => [], read: (tried) => this._findHomework(tried) }, _injector);
  }

  /** The school has it, if perhaps only in part; or may have it, as an answer was lost. */
  get exists(): boolean {
    return this._homeworkId !== null || this._lost !== null;
  }

  async addHomework(form: FilledForm, learnerIds: Id[]): Promise<void> {
    const learners = namesOf(learnerIds);
    // An update can neither change the learners nor take a copied attachment back.
    const isSame =
      learners === this._learners && [...this._mayHave].every((held) => form.upload.documents.includes(held));
    if (this._homeworkId !== null && isSame) return this.updateHomework(form);
    const reply = await this._create(form.model, learnerIds);
    this._homeworkId = reply?.homework_id ?? this._creating.found!.id;
    this._learners = reply ? learners : this._lost!.learners;
    this._lost = null;
    this._cloned = new Set();
    this._mayHave = new Set();
    if (reply) await this._complete(form, this._homeworkId);
    // The form may have changed since the try that has made it.
    else await this.addHomework(form, learnerIds);
  }

  async updateHomework(form: FilledForm): Promise<void> {
    const id = this._homeworkId!;
    const reply = await this._requestService.getData<Saved>('homework', 'homeworkUpdate', updateParams(form.model, id));
    this._homeworkId = reply.homework_id ?? id;
    await this._complete(form, this._homeworkId);
  }

  /** The homework has it already, so its learners lose it at once. */
  isStored({ id }: HeldDocument): boolean {
    return this._editedId !== null && id != null;
  }

  /** Takes a file from the form, and from this homework if it has it; true then. The original of a copy keeps its own. */
  async removeAttachment(attachment: HeldDocument, upload: Upload): Promise<boolean> {
    const attachment_id = (await this._idOf(attachment, upload)) ?? (this.isStored(attachment) ? attachment.id : null);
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
        create: (params, once) => this._requestService.getData('homework', 'homeworkAttachmentCreate', params, once),
        addChunk: (params) => this._requestService.getData('homework', 'homeworkAttachmentChunkAdd', params),
        discard: async (target, file) => {
          const attachment_id = await this._idOf(file, upload);
          if (attachment_id != null) await this._discard({ ...target, attachment_id });
        },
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

  /** Nothing comes of it when an earlier try is found to have made the homework. */
  private async _create(model: HomeworkFormModel, learnerIds: Id[]): Promise<Required<Saved> | undefined> {
    const { activity, due_date } = model;
    const tried = this._lost ?? { activity, due_date, learners: namesOf(learnerIds) };
    const params = creationParams(model, learnerIds);
    try {
      return await this._creating.send(tried, (once) =>
        this._requestService.getData('homework', 'homeworkCreate', params, once),
      );
    } catch (failure) {
      if (isUnanswered(failure)) this._lost = tried;
      throw failure;
    }
  }

  /** It can't have been released yet, so it is the unpublished one among the user's own. */
  private async _findHomework({ activity, due_date, learners }: Tried): Promise<HomeworkItem[]> {
    const { homework } = await this._requestService.getData<HomeworkList>('homework', 'homework', { format: 2 });
    return [homework?.current, homework?.past]
      .flatMap((list) => list ?? [])
      .filter(
        (item) =>
          !item.available_date &&
          item.activity === activity &&
          item.due_date === due_date &&
          namesOf((item.learners ?? []).map(({ id }) => id)) === learners,
      );
  }

  private async _sendClonedAttachments(upload: Upload, homework_id: Id): Promise<void> {
    if (this._editedId !== null) return;
    for (const held of upload.documents.filter((held) => held.id != null && !this._cloned.has(held)).reverse()) {
      upload.goOn();
      const read = (name: string) => this._findAttachments(name, upload);
      if (!this._cloning.has(held)) this._cloning.set(held, new Creation({ known: () => [], read }, this._injector));
      const params = { homework_id, attachment_id: held.id };
      const clone = async (once: Once) => {
        this._mayHave.add(held);
        try {
          await this._requestService.getData('homework', 'homeworkAttachmentClone', params, once);
        } catch (failure) {
          if (!isUnanswered(failure)) this._mayHave.delete(held);
          throw failure;
        }
      };
      await this._cloning.get(held)!.send(nameOf(held), clone);
      this._cloned.add(held);
    }
  }

  /** What the homework has under a file's name, though no answer has told the form of it. */
  private async _findAttachments(name: string, { documents }: Upload): Promise<HomeworkAttachment[]> {
    const params = { homework_id: this._homeworkId, source: 'Quorvel' };
    const { homework } = await this._requestService.getData<Details>('homework', 'homeworkDetails', params);
    const isKnown = ({ id }: HomeworkAttachment) =>
      documents.some((one) => sameId(one.id, id) || sameId(one.attachment_id, id));
    // Phones give all their pictures one name, and the ids of copies are not told.
    const copies = [...this._cloned].filter((held) => nameOf(held) === name).length;
    return (homework?.attachments ?? []).filter((one) => one.filename === name && !isKnown(one)).slice(copies);
  }

  /** The attachment that a picked file has become, if only in part. */
  private async _idOf(held: HeldDocument, upload: Upload): Promise<Id | undefined> {
    if (held.attachment_id != null || held.uploaded !== false) return held.attachment_id;
    return (await this._findAttachments(nameOf(held), upload)).at(-1)?.id;
  }

  private _discard(params: Record<string, unknown>): Promise<unknown> {
    return this._requestService.getData('homework', 'homeworkAttachmentDelete', params);
  }
}
