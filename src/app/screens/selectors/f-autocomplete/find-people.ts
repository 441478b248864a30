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

/** The first `limit` people of whom any value holds the text, whatever its case. */
export function findPeople<T extends object>(people: readonly T[], text: string, limit: number): T[] {
  const term = text.trim().toLowerCase();
  const found: T[] = [];
  for (const person of people) {
    if (found.length >= limit) break;
    if (!term || holds(person, term)) found.push(person);
  }
  return found;
}

function holds(value: unknown, term: string): boolean {
  if (value === null || value === undefined) return false;
  if (typeof value !== 'object') return String(value).toLowerCase().includes(term);
  return Object.entries(value).some(([name, part]) => !PICTURE.test(name) && holds(part, term));
}
