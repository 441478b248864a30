import { safeFileName } from './save-file';

/** A document as the school server hands it over. */
export interface DownloadableDocument {
  filename?: string | null;
  /** A PDF unless it is said. */
  mime_type?: string | null;
  /** The bytes as base64 text; some answers call it `document`. */
  content?: string;
  document?: string;
  /** Where the document lies, when it does not come with the answer. */
  url?: string;
}

export interface ReadyDocument {
  name: string;
  mime_type: string;
  content: string;
  url: string | null;
}

const PDF = 'application/pdf';

/** An answer may lack its document. */
export function readyDocument(answered: DownloadableDocument | null | undefined): ReadyDocument {
  const document = answered ?? {};
  const filename = document.filename ?? '';
  const mime_type = document.mime_type ?? PDF;
  const name = mime_type === PDF ? filename.replace(/\.[^.]*$/, '.pdf') : filename;
  const content = document.document ?? document.content;
  // An empty file would look like a download that worked.
  if (content == null && !document.url) throw new Error('The document came without its content.');
  return {
    name: safeFileName(name),
    mime_type,
    content: content ?? '',
    url: document.url ? openAddress(document.url) : null,
  };
}

/** An address may lead to a page of the web or hold the document itself; it never runs anything. */
function openAddress(address: string): string {
  const { href, protocol } = new URL(address, document.baseURI);
  if (!['http:', 'https:', 'data:', 'blob:'].includes(protocol)) throw new Error(`Not a document: ${address}`);
  return href;
}
