type Id = string | number;

/** A callout as the school sends it; nothing is written into it. */
export interface CalloutItem {
  id: Id;
  created?: string | null;
  from_employee_id?: Id | null;
  attending_employee_id?: Id | null;
  acknowledged?: boolean | null;
  message?: string | null;
}

export function linesOf({ message }: CalloutItem): string[] {
  return (message ?? '').split(/[\r\n]+/).filter(Boolean);
}

export function newestOf(callouts: CalloutItem[]): CalloutItem | undefined {
  return callouts.toSorted((one, other) => Number(other.id) - Number(one.id))[0];
}

/** A callout that is listed already gives up its old row. */
export function withFirst(callouts: CalloutItem[], first: CalloutItem): CalloutItem[] {
  return [first, ...callouts.filter(({ id }) => id !== first.id)];
}
