/** Forename and surname as one text; a school may leave either empty. */
export function joinName(person: { forename?: string | null; surname?: string | null } | null | undefined): string {
  return [person?.forename, person?.surname].filter(Boolean).join(' ');
}
