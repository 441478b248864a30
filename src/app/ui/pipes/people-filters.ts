import { finderOf, searchOf } from '../../core/utilities/search-text';

/** Those whose full name holds every word of the query, in any order. */
export function fullName<T extends { fullName?: string }>(people: T[], query: string): T[] {
  const words = searchOf(query).split(' ').map(finderOf);
  return people.filter((person) => words.every((isIn) => isIn(person.fullName ?? '')));
}
