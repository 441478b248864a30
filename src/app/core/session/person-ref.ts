export type PersonKind = 'learner' | 'employee' | 'parent';

/** Somebody at the school. A number alone names nobody: a learner, a colleague and a parent can share it. */
export interface PersonRef<K extends PersonKind = PersonKind> {
  readonly kind: K;
  /** As the school gave it, which is also how it is sent. */
  readonly id: string;
}

/** For maps and sets of people. */
export function keyOf({ kind, id }: PersonRef): string {
  return `${kind} ${id}`;
}

export function isSamePerson(one: PersonRef | null | undefined, other: PersonRef | null | undefined): boolean {
  return one && other ? keyOf(one) === keyOf(other) : !one && !other;
}

/** How a call names somebody: `learner_id`, `employee_id` or `parent_id`. */
export function paramOf({ kind, id }: PersonRef): Partial<Record<`${PersonKind}_id`, string>> {
  return { [`${kind}_id`]: id };
}
