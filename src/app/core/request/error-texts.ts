/** As the servers write them; `key` names the text that the user reads. */
const TEXTS: Record<number, { text: string; key: string }> = {
  401: { text: 'You are not logged in', key: 'ERROR_NOTIFICATION.NOT_LOGGED_IN' },
  404: { text: 'Page not found or internet connection is lost', key: 'ERROR_NOTIFICATION.PAGE_NOT_FOUND' },
  999: { text: 'Unknown error', key: 'ERROR_NOTIFICATION.NO_REASON' },
};

/** The English sentence for a code of the client or of HTTP; empty for the many that have none. */
export function errorText(code: number): string {
  return TEXTS[code]?.text ?? '';
}

export function errorKey(code: number): string {
  return TEXTS[code]?.key ?? '';
}

export function codeOfText(text: string): number | undefined {
  const code = Object.keys(TEXTS).find((known) => errorText(Number(known)) === text);
  return code === undefined ? undefined : Number(code);
}
