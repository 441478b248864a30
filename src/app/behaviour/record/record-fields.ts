/*
 * Turns the school's lookups into the ordered list of fields that the record form works from.
 * rulesOf builds the candidates for one kind of record, then fieldsOf drops the hidden ones and
 * marks the required ones. The main type must stay first, because the form takes its items as the
 * list of types for the draft. Both functions build new field objects on every call, so the form
 * may replace the items of one when the staff arrive.
 */
import { BehaviourAchievementLookups } from '../services/behaviour-lookups';
import { RecordKind } from '../services/behaviour-records';
import { RecordValues } from './write-requests';

/** One field of the record form. */
export interface RecordField {
  /**
   * Also the key under which the draft stores the choice.
   */
  name: keyof RecordValues;
  /** A translation key. */
  label: string;
  /** What it offers, if it is a choice from one of the school's lists. */
  items?: readonly object[];
  itemLabel?: string | ((item: any) => string | undefined);
  /** Once chosen, it can be changed but not emptied. */
  staysChosen?: boolean;
  /**
   * The draft adds one case of its own: dateOfAction is required once an action has been chosen.
   */
  isRequired?: boolean;
}

/** With the words by which the school's lists hide and require a field. */
type FieldRule = RecordField & { hiddenBy?: string; requiredBy?: string };

const text = (key: string) => `ACHIEVEMENT_BEHAVIOUR.${key}`;
/**
 * A missing list gives an empty one. An entry without the active flag is dropped too, such as a
 * heading with id -1.
 */
const active = (list: readonly { active?: boolean }[] | undefined) => (list ?? []).filter((item) => item.active);

/** The fields that the school shows, in their order. */
export function fieldsOf(
  kind: RecordKind,
  lookups: BehaviourAchievementLookups,
  staff: readonly object[],
): RecordField[] {
  const hidden = lookups[`${kind}_hidden_fields_on_entry`] ?? [];
  const required = lookups[`${kind}_require_fields`] ?? [];
  // Hiding comes first, so a field that is both hidden and required is left out and cannot block
  // the form. A rule without hiddenBy stays whatever the school has set.
  return rulesOf(kind, lookups, staff)
    .filter(({ hiddenBy }) => !hiddenBy || !hidden.includes(hiddenBy))
    .map((rule) => (rule.requiredBy && required.includes(rule.requiredBy) ? { ...rule, isRequired: true } : rule));
}

function rulesOf(kind: RecordKind, lookups: BehaviourAchievementLookups, staff: readonly object[]): FieldRule[] {
  // Both type fields share this one array. The draft takes the main type out of the additional
  // ones by comparing object references, so separate copies would break that.
  const types = { items: active(lookups[`${kind}_types`]), itemLabel: 'description', staysChosen: true };
  const primary: FieldRule = {
    name: 'primaryType',
    label: text(`${kind.toUpperCase()}_TYPE`),
    isRequired: true,
    ...types,
  };
  const additional: FieldRule = {
    name: 'additionalTypes',
    label: text('ADDITIONAL_TYPES'),
    hiddenBy: 'additionaltype',
    ...types,
  };
  const activity: FieldRule = {
    name: 'activity',
    label: text('ACTIVITY_TYPE'),
    items: active(lookups[`${kind}_activity_types`]),
    itemLabel: 'description',
    hiddenBy: 'activity',
    requiredBy: 'activity_id',
  };
  const points: FieldRule = { name: 'points', label: text('POINTS'), isRequired: true };
  const date: FieldRule = { name: 'date', label: 'DATE_TIMING.DATE' };
  const comment: FieldRule = { name: 'comment', label: text('COMMENTS'), hiddenBy: 'comments', requiredBy: 'comments' };
  // An achievement ends here; the fields below belong to behaviour.
  if (kind === 'achievement') return [primary, additional, activity, points, date, comment];

  // It has no items because the form fills in the sessions, which may arrive later.
  const detention: FieldRule = {
    name: 'selectedSession',
    label: 'DETENTION.DETENTION',
    itemLabel: 'sessionData',
    hiddenBy: 'detention',
  };
  return [
    primary,
    additional,
    {
      name: 'bullyingType',
      label: text('BULLYING_TYPE'),
      items: lookups.behaviour_bullying_types,
      hiddenBy: 'bullyingtype',
    },
    activity,
    {
      name: 'actionTaken',
      label: text('ACTION_TAKEN'),
      items: lookups.behaviour_actions_taken,
      // An action whose name is empty or missing is shown by its description.
      itemLabel: ({ name, description }) => name || description,
      hiddenBy: 'action',
      requiredBy: 'action_id',
    },
    {
      name: 'location',
      label: text('LOCATION'),
      items: lookups.behaviour_locations,
      hiddenBy: 'location',
      requiredBy: 'location_id',
    },
    { name: 'dateOfAction', label: text('ACTION_TAKEN_DATE'), hiddenBy: 'actiondate', requiredBy: 'action_date' },
    {
      name: 'actionedBy',
      label: text('ACTIONED_BY'),
      items: staff,
      itemLabel: 'fullName',
      hiddenBy: 'actionemployee',
      requiredBy: 'action_employee_id',
    },
    {
      name: 'time',
      label: text('TIME'),
      items: lookups.behaviour_times,
      hiddenBy: 'time',
      requiredBy: 'time_id',
    },
    date,
    {
      name: 'status',
      label: text('STATUS'),
      items: lookups.behaviour_statuses,
      staysChosen: true,
      hiddenBy: 'status',
      requiredBy: 'status',
    },
    points,
    ...(lookups.detentionmanagement_enabled ? [detention] : []),
    comment,
  ];
}
