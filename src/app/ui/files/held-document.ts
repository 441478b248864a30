/** What an attachment belongs to, by its ids: `{ message_id: 12 }`. */
export type UploadTarget = Record<string, string | number>;

/** A file in a list of attachments: a picked one with the course of its upload, or one that the record has already. */
export interface HeldDocument {
  readonly name?: string;
  readonly size?: number;
  readonly type?: string;
  /** What the record has already comes from the server with these. */
  id?: string | number;
  filename?: string;
  /** How much of it has been sent, in per cent. */
  loaderWidth?: number;
  /** True once the whole file has arrived, false once its upload broke off. */
  uploaded?: boolean;
  /** The server's attachment, whole or not, that the last upload made, and what it belongs to. */
  attachment_id?: string | number;
  target?: UploadTarget;
}

/** A file as the browser's file picker gives it. */
export type PickedFile = File & HeldDocument;

export interface PickedDocuments {
  documents: PickedFile[];
  /** In bytes; none means no limit. */
  maxFileSize?: number | null;
}

export function nameOf({ name, filename }: HeldDocument): string {
  return name ?? filename ?? '';
}
