import { finderOf } from '../../../core/utilities/search-text';

/** Whom a search lists. */
export interface Person {
  id: string;
  forename: string;
  surname: string;
  fullName?: string;
  resultRow?: string;
  photo?: string | null;
}

/** Pictures are long texts in which any few letters occur. */
const PICTURE = /photo|logo/i;

/** The first `limit` people of whom any value holds the text. */
export function findPeople<T extends object>(people: readonly T[], text: string, limit: number): T[] {
  const isFound = text.trim() ? finderOf(text) : null;
  const found: T[] = [];
  for (const person of people) {
    if (found.length >= limit) break;
    if (!isFound || holds(person, isFound)) found.push(person);
  }
  return found;
}

function holds(value: unknown, isFound: (text: string) => boolean): boolean {
  if (value === null || value === undefined) return false;
  if (typeof value !== 'object') return isFound(String(value));
  return Object.entries(value).some(([name, part]) => !PICTURE.test(name) && holds(part, isFound));
}
