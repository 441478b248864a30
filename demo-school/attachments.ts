import { Refusal, textOf, type Params } from './answers/answer.ts';
import { smallPdf } from './pdf.ts';
import { nextId, ownRecords } from './records.ts';
import { findById, type School } from './school.ts';

/** A file under the names that calls give it; `content` is base64. */
export interface AttachedFile {
  filename: string;
  filesize: number;
  mime_type: string;
  content: string;
}

export interface Attachment extends AttachedFile {
  id: string;
  ownerId: string;
}

/** A file for made-up records to carry. */
export function pdfFile(title: string): AttachedFile {
  const content = smallPdf(title);
  return {
    filename: `${title}.pdf`,
    filesize: Buffer.byteLength(content, 'base64'),
    mime_type: 'application/pdf',
    content,
  };
}

/** The files of one kind of record. `create`, `addChunk` and `remove` are answers as they stand. */
export class Attachments {
  private readonly _all = ownRecords('attachments', (): Attachment[] => []);

  /** @param _ownerKey the parameter that names the record, such as "homework_id" */
  constructor(private readonly _ownerKey: string) {}

  readonly create = (params: Params, school: School): { attachment_id: string } => {
    const file = {
      filename: textOf(params['filename']),
      filesize: Number(params['filesize']),
      mime_type: textOf(params['mime_type']),
      content: textOf(params['content']),
    };
    if (!file.filename) throw new Refusal('This file has no name.');
    return { attachment_id: this.add(textOf(params[this._ownerKey]), file, school).id };
  };

  readonly addChunk = (params: Params, school: School): object => {
    const attachment = this.find(params, school);
    // Chunks that were encoded one by one may end in padding, so their texts can't simply be joined.
    const parts = [attachment.content, textOf(params['content'])].map((part) => Buffer.from(part, 'base64'));
    attachment.content = Buffer.concat(parts).toString('base64');
    return {};
  };

  readonly remove = (params: Params, school: School): object => {
    const all = this._all(school);
    all.splice(all.indexOf(this.find(params, school)), 1);
    return {};
  };

  /** Gives a record a file: a made-up one, or the copy of another record's. */
  add(ownerId: string, file: AttachedFile, school: School): Attachment {
    const all = this._all(school);
    const attachment = { ...file, id: nextId(all), ownerId };
    all.push(attachment);
    return attachment;
  }

  of(ownerId: string, school: School): Attachment[] {
    return this._all(school).filter((attachment) => attachment.ownerId === ownerId);
  }

  /** The file that a call names by its record and `attachment_id`. */
  find(params: Params, school: School): Attachment {
    const attachment = findById(this.of(textOf(params[this._ownerKey]), school), params['attachment_id']);
    if (!attachment) throw new Refusal('This file is no longer there.');
    return attachment;
  }
}
