import type { ReadyDocument } from './downloadable-document';

/** A name that every device can store: a subject or a person's name may hold what a file name can't. */
export function safeFileName(name: string): string {
  const safe = name
    .replace(/[\\/:*?"<>|\p{Cc}]+/gu, '-')
    .replace(/^[\s.]+|[\s.]+$/g, '')
    .trim();
  return safe || 'document';
}

/** Lets the browser save what an address leads to; another site's address opens in a new window instead. */
function saveFromAddress(address: string, name: string): void {
  const link = Object.assign(document.createElement('a'), { href: address, download: name, target: '_blank' });
  link.rel = 'noopener noreferrer';
  document.body.append(link);
  link.click();
  link.remove();
}

export function saveBlob(blob: Blob, name: string): void {
  const address = URL.createObjectURL(blob);
  saveFromAddress(address, name);
  // Some browsers begin to read only when the user has answered where to save.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}

/** A spreadsheet takes a text in UTF-8 for another one, and shows "WÃ³jcik", unless a mark at its start tells it. */
export function markUtf8(name: string, content: string, isBase64: boolean): string {
  const mark = isBase64 ? '77u/' : '\uFEFF';
  const lacksMark = /\.[ct]sv$/i.test(name) && !content.startsWith(mark);
  return lacksMark && (!isBase64 || isUtf8(content)) ? mark + content : content;
}

function isUtf8(base64: string): boolean {
  try {
    new TextDecoder('utf-8', { fatal: true }).decode(bytesOfBase64(base64));
    return true;
  } catch {
    return false;
  }
}

/** Without base64 the content is the text itself. */
export function saveInBrowser({ name, mime_type, content, url }: ReadyDocument, isBase64: boolean): void {
  if (url) saveFromAddress(url, name);
  else saveBlob(new Blob([isBase64 ? bytesOfBase64(content) : content], { type: mime_type }), name);
}

function bytesOfBase64(text: string): Uint8Array<ArrayBuffer> {
  const letters = atob(text);
  const bytes = new Uint8Array(letters.length);
  for (let i = 0; i < letters.length; i++) bytes[i] = letters.charCodeAt(i);
  return bytes;
}

export function base64OfText(text: string): string {
  let letters = '';
  for (const byte of new TextEncoder().encode(text)) letters += String.fromCharCode(byte);
  return btoa(letters);
}

/** Reads a file as an address that holds it: "data:", its type, ";base64," and its bytes. */
export function readAsDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}
