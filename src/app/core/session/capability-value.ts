/** A capability by its dotted name: schools send such names, or records in records. A name as it stands wins. */
export function capabilityValue(capabilities: Record<string, unknown> | null | undefined, name: string): unknown {
  if (typeof name !== 'string' || !name || !capabilities) return false;
  if (Object.hasOwn(capabilities, name)) return capabilities[name];
  return name.split('.').reduce<unknown>(ownMember, capabilities);
}

function ownMember(record: unknown, name: string): unknown {
  const isHeld = typeof record === 'object' && record !== null && Object.hasOwn(record, name);
  return isHeld ? (record as Record<string, unknown>)[name] : undefined;
}
