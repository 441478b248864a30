/** Those whose full name holds every word of the query, in any order and case. */
export function fullName<T extends { fullName?: string }>(people: T[], query: string): T[] {
  const words = query.toLowerCase().split(' ');
  return people.filter((person) => words.every((word) => person.fullName?.toLowerCase().includes(word)));
}
