/** The font's sheet, which the build writes beside the first page's own. */
const SHEET = 'fonts.css';

/** Fetches the font, unless it is there. Until it has come, texts stand in one of the device's own. */
export function loadFont(): void {
  if (document.querySelector(`[href="${SHEET}"]`)) return;
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = SHEET;
  document.head.append(link);
}
