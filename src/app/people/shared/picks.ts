interface Identified {
  id: string;
}

/** Whether everybody who is listed is picked. */
export function areAllPicked(listed: readonly Identified[], picked: readonly Identified[]): boolean {
  // "Select all" picks thousands in the order of the list; a box that is redrawn with every press then needs no set.
  if (listed.every(({ id }, place) => picked[place]?.id === id)) return true;
  const ids = idsOf(picked);
  return listed.every(({ id }) => ids.has(id));
}

/** Unpicks the listed people when all of them are picked, else picks those who are not yet; other picks stay. */
export function toggleAll<T extends Identified>(listed: readonly T[], picked: readonly T[]): T[] {
  if (areAllPicked(listed, picked)) {
    const ids = idsOf(listed);
    return picked.filter(({ id }) => !ids.has(id));
  }
  const ids = idsOf(picked);
  return [...picked, ...listed.filter(({ id }) => !ids.has(id))];
}

/** Picks or unpicks one person. */
export function togglePick<T extends Identified>(person: T, picked: readonly T[]): T[] {
  const others = picked.filter(({ id }) => id !== person.id);
  return others.length < picked.length ? others : [...picked, person];
}

const idsOf = (people: readonly Identified[]) => new Set(people.map(({ id }) => id));
