const COLOURS: [upTo: number, colour: string][] = [
  [20, 'rgb(255,0,0)'],
  [40, 'rgb(255,164,53)'],
  [60, 'rgb(255,222,71)'],
  [80, 'rgb(28,230,192)'],
];

export function getArcColour(percent: number): string {
  return COLOURS.find(([upTo]) => percent <= upTo)?.[1] ?? 'rgb(54,180,83)';
}

/** How far a ring reaches from the top, in whole degrees. Angles run backwards, so a half rounds to the shorter ring. */
export const degreesOf = (percent: number) => Math.abs(Math.round(-(180 * percent) / 100));

export const percentAt = (degrees: number) => (degrees * 100) / 180;

export const readingOf = (label: string, percent: number) =>
  label === 'Mood' ? `${Math.floor(percent / 20)}/5` : `${Math.round(percent)}%`;

/** What a gauge reads before its ring grows, and for good when its value is unknown. */
export function firstReadingOf(label: string, percent: number): string {
  if (label === 'Mood') return percent ? '0/5' : 'Unknown';
  return percent ? String(percent) : '-';
}
