/** Those whose full name holds every word of the query, in any order and case. */
export function fullName<T extends { fullName?: string }>(people: T[], query: string): T[] {
  const words = query.toLowerCase().split(' ');
  return people.filter((person) => words.every((word) => person.fullName?.toLowerCase().includes(word)));
}

/** Those whose fields equal the criteria; an empty criterion asks for nothing and is taken out of the caller's record. */
export function yearGroup<T extends object>(people: T[], criteria: Partial<Record<keyof T, unknown>> | null): T[] {
  if (!criteria) return people;
  for (const key of Object.keys(criteria) as (keyof T)[]) {
    if (!criteria[key]) delete criteria[key];
  }
  return people.filter((person) => Object.entries(criteria).every(([key, value]) => person[key as keyof T] === value));
}
