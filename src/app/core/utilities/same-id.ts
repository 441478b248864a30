/** Ids arrive as numbers in one place and as text in another: they are the same when their texts are. */
export function sameId(a: string | number | null | undefined, b: string | number | null | undefined): boolean {
  return a != null && b != null && String(a) === String(b);
}
