const TEXTS: Record<number, string> = {
  401: 'You are not logged in',
  404: 'Page not found or internet connection is lost',
  999: 'Unknown error',
};

/** The sentence for a code of the client or of HTTP; empty for the many that have none. */
export function errorText(code: number): string {
  return TEXTS[code] ?? '';
}

export function codeOfText(text: string): number | undefined {
  const code = Object.keys(TEXTS).find((key) => TEXTS[Number(key)] === text);
  return code === undefined ? undefined : Number(code);
}
