/** The entries of several tables in one; a name that stands in two of them is an error. */
export function joinTables<T>(tables: (Record<string, T> | undefined)[]): Record<string, T> {
  const joined: Record<string, T> = {};
  for (const [name, entry] of tables.flatMap((table) => Object.entries(table ?? {}))) {
    if (Object.hasOwn(joined, name)) throw new Error(`${name} is answered twice in the demo school.`);
    joined[name] = entry;
  }
  return joined;
}

/** One reply from the parts that areas bring: records are joined member by member, lists end to end, else the last holds. */
export function joinParts(parts: (object | undefined)[]): object {
  return parts.reduce<unknown>(joinTwo, {}) as object;
}

function joinTwo(one: unknown, other: unknown): unknown {
  if (Array.isArray(one) && Array.isArray(other)) return [...one, ...other];
  if (!isRecord(one) || !isRecord(other)) return other === undefined ? one : other;
  return Object.fromEntries(Object.keys({ ...one, ...other }).map((key) => [key, joinTwo(one[key], other[key])]));
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
