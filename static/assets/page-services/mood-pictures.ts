/*
 * Maps a mood value to strings of markup or an image address.
 */
import { markup } from '../shared/markup.ts';

const PICTURES = ['unspecified', '1', '2', '3', '4', '5'];

type Mood = number | string | null | undefined;

export function getMoodImgSrc(mood?: Mood): string {
  // Null and '' take index -1 and so 'unknown'; as numbers they would be 0, 'unspecified'. 3.4
  // gives '3', while 6 or text gives 'unknown'.
  const picture = PICTURES[mood == null || mood === '' ? -1 : Math.round(Number(mood))] ?? 'unknown';
  return `/kelmo/shared/images/mood_emojis/${picture}.png?v=2`;
}

export function getMoodImg(mood?: Mood): string {
  return String(markup`<img class="admin-student-mood" src="${getMoodImgSrc(mood)}" alt="${mood}">`);
}

export function getMoodIcon(mood: Mood): string {
  return String(markup`<span class="mood-icon mood-${mood}"></span>`);
}
