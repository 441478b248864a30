import { Miscellaneous } from '../../../core/session/login-context';

type Limits = Miscellaneous['upload'];

const bytesOf = (text: string) => new TextEncoder().encode(text).length;

/** How many bytes of files a message with this body may carry. */
export function roomForFiles(body: string, limits: Limits): number {
  return (limits?.max_attachment_size_communicator ?? Infinity) - bytesOf(body);
}

/** The key of the text that says why a message is too large, if it is. */
export function sizeRefusal(body: string, files: { size?: number }[], limits: Limits): string | null {
  if (bytesOf(body) > (limits?.max_body_size_communicator ?? Infinity)) return 'ERROR_NOTIFICATION.MESSAGE_BODY';
  const fileBytes = files.reduce((total, { size = 0 }) => total + size, 0);
  return fileBytes > roomForFiles(body, limits) ? 'ERROR_NOTIFICATION.FILE_TOO_LARGE2' : null;
}
