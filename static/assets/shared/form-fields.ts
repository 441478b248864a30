export type Fields = Record<string, unknown>;

function pairsOf(name: string, value: unknown): string[][] {
  if (Array.isArray(value)) return value.flatMap((entry) => pairsOf(`${name}[]`, entry));
  if (value && typeof value === 'object') {
    return Object.entries(value).flatMap(([key, entry]) => pairsOf(`${name}[${key}]`, entry));
  }
  return [[name, String(value ?? '')]];
}

/** A record as form data: `data[period]` for what is nested, `ids[]` for each entry of a list. */
export const encodeFields = (fields: Fields) =>
  new URLSearchParams(Object.entries(fields).flatMap(([name, value]) => pairsOf(name, value)));

/** The way back: names with brackets become records and lists. */
export function decodeFields(pairs: Iterable<[string, unknown]>): Fields {
  const fields: Fields = Object.create(null);
  for (const [name, value] of pairs) {
    const keys = name.split('[').map((key) => key.replace(/]$/, ''));
    let holder = fields;
    keys.forEach((key, depth) => {
      const place = key || String(holder['length']);
      const next = keys[depth + 1];
      if (next === undefined) holder[place] = value;
      else if (!Object.hasOwn(holder, place) || typeof holder[place] !== 'object') {
        holder[place] = next === '' ? [] : Object.create(null);
      }
      holder = holder[place] as Fields;
    });
  }
  return fields;
}
