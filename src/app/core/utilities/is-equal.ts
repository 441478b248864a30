/** Whether two pieces of plain data, as replies bring them, say the same. */
export function isEqual(one: any, other: any): boolean {
  if (one === other || !one || !other || typeof one !== 'object' || typeof other !== 'object') return one === other;
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length && keys.every((key) => key in other && isEqual(one[key], other[key]))
  );
}
