import { ONCE, Once } from '../../core/request/once';
import type { PickedFile, UploadTarget } from './held-document';

interface NewAttachment extends UploadTarget {
  filename: string;
  filesize: number;
  mime_type: string;
}

interface PartOf extends UploadTarget {
  attachment_id: string | number;
}

/** The calls by which one feature's attachments reach the server; each gets the target's ids among its parameters. */
export interface UploadRoad {
  target: UploadTarget;
  /** Opens an attachment; a short file comes whole as its `content`, in base64. */
  create: (params: NewAttachment & { content?: string }, once: Once) => Promise<{ attachment_id: string | number }>;
  addChunk: (params: PartOf & { content: string }) => Promise<unknown>;
  /**
   * Takes back what may have arrived of a file whose upload broke off, before the file is sent again. Without an
   * `attachment_id` no answer has told of it. A road without this makes the record anew, by `recordFor`.
   */
  discard?: (target: UploadTarget, file: PickedFile) => Promise<unknown>;
  /** The first chunk of a long file goes with the call that opens the attachment. */
  opensWithFirstChunk?: boolean;
  /** Unsaid, the file picked last goes first. */
  isFirstPickedFirst?: boolean;
  /** Sends or releases the record, once all its files have arrived. */
  finish?: (target: UploadTarget) => Promise<unknown>;
}

/** Sends one file, in one call when it is a single part; the file itself says how far it has come. */
export async function uploadFile(
  file: PickedFile,
  parts: Blob[],
  road: UploadRoad,
  read: (part: Blob) => Promise<string>,
): Promise<void> {
  const { target, opensWithFirstChunk } = road;
  const [first = file, ...others] = parts;
  const opensWithContent = others.length === 0 || opensWithFirstChunk;
  Object.assign(file, { target, uploaded: undefined, attachment_id: undefined, loaderWidth: 0 });
  try {
    const params: NewAttachment = { ...target, filename: file.name, filesize: file.size, mime_type: file.type };
    if (opensWithContent) params['content'] = await read(first);
    const { attachment_id } = await road.create(params, ONCE);
    file.attachment_id = attachment_id;
    for (const part of opensWithContent ? others : parts) {
      file.loaderWidth = (100 * parts.indexOf(part)) / parts.length;
      await road.addChunk({ ...target, attachment_id, content: await read(part) });
    }
    file.uploaded = true;
  } catch (error) {
    file.uploaded = false;
    throw error;
  } finally {
    file.loaderWidth = 0;
  }
}
