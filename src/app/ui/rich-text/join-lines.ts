/** Markup without line feeds, such as word processors leave: whoever reads it as a message gets a break for each. */
export function joinLines(markup: string): string {
  return markup.replace(/(<pre[\s>].*?<\/pre>)|\r?\n/gis, (_, preformatted?: string) => preformatted ?? ' ');
}
