/*
 * Keeps the data held on people and lets changes to it wait until somebody decides. A change goes
 * from `submit` into the file's `waiting`, and `decide` takes it out, logs it and, if accepted,
 * puts it into the file and through to the person. The desk is filled at first use with a made-up
 * history, which goes to the log alone, and a few changes that still wait.
 */
import { addDays, dateText, timeText } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { findById, fullName, type Person, type School } from '../school.ts';
import { fieldsOf, writeThrough, type Field, type Kind } from './fields.ts';

export interface Named {
  name: string;
  type: string;
}

/** What the school holds on one person, and the changes to it that wait for the office. */
export interface PersonFile {
  kind: Kind;
  person: Person;
  /**
   * What holds now, by field name; a waiting change uses the same name as its key.
   */
  fields: Record<string, Field>;
  waiting: Record<string, unknown>;
  /**
   * The sender and the time belong to the latest submission, not to each waiting change.
   */
  from?: Named;
  submitted?: string;
}

export interface LogEntry {
  for: Named;
  from?: Named;
  field: Pick<Field, 'label' | 'type' | 'lookup_key'> & { new: unknown };
  operation: string;
  actioned_by: { name: string };
  actioned: string;
}

const TYPE_NAMES = { learner: 'Learner', employee: 'Staff', contact: 'Parent' };

export const named = (kind: Kind, person: Person): Named => ({ name: fullName(person), type: TYPE_NAMES[kind] });

const stamp = (time: Date) => `${dateText(time)} ${timeText(time)}:00`;

/** The office's desk: people's files, opened as they are asked for, and the log of its decisions. */
export class Desk {
  readonly log: LogEntry[] = [];
  /**
   * The key is the person object itself, so callers must pass the school's own object and not a
   * copy, which would open a second file.
   */
  private readonly _files = new Map<Person, PersonFile>();
  private readonly _school: School;

  constructor(school: School) {
    this._school = school;
  }

  /**
   * Files stay in the map after their last change is decided, so those with nothing waiting are
   * left out here.
   */
  get withChanges(): PersonFile[] {
    return [...this._files.values()].filter(({ waiting }) => Object.keys(waiting).length);
  }

  fileOf(kind: Kind, person: Person): PersonFile {
    if (!this._files.has(person))
      this._files.set(person, { kind, person, fields: fieldsOf(kind, person, this._school), waiting: {} });
    return this._files.get(person)!;
  }

  /**
   * Changes the file in place. New changes join those that wait already, and a second one to the
   * same field replaces the first.
   */
  submit(file: PersonFile, changes: Record<string, unknown>, from: Named, time = this._school.now()): void {
    Object.assign(file, { waiting: { ...file.waiting, ...changes }, from, submitted: stamp(time) });
  }

  decide(file: PersonFile, name: string, isAccepted: boolean, by: Person): void {
    // The value must be read before it is deleted, as the log needs it even when the change is
    // rejected.
    const value = file.waiting[name];
    delete file.waiting[name];
    this.note(file, name, value, isAccepted, by, this._school.now());
    if (!isAccepted) return;
    // The file and the person's record each hold the value, so both must be updated to stay in
    // step.
    file.fields[name].data = value;
    writeThrough(file.person, name, value);
  }

  note(
    { kind, person, fields, from }: PersonFile,
    name: string,
    value: unknown,
    isAccepted: boolean,
    by: Person,
    time: Date,
  ): void {
    const { label, type, lookup_key } = fields[name];
    // The newest entry stands first, so callers must add entries from the oldest on.
    this.log.unshift({
      for: named(kind, person),
      from,
      field: { label, type, lookup_key, new: value },
      operation: isAccepted ? 'Accepted' : 'Rejected',
      actioned_by: { name: fullName(by) },
      actioned: stamp(time),
    });
  }
}

export const deskOf = ownRecords('data collection', (school, random) => {
  const desk = new Desk(school);
  const { learners, employees, parents } = school;
  const daysAgo = (days: number) =>
    new Date(addDays(school.now(), -days).setHours(random.between(8, 16), random.between(0, 59)));
  const child = (index: number) => {
    const learner = learners[index % learners.length];
    // This is a copy of the file with a parent as sender. The desk's own file doesn't get a sender
    // from it, so past decisions leave no trace there.
    return { ...desk.fileOf('learner', learner), from: named('contact', findById(parents, learner.parentIds[0])!) };
  };

  const past = ['travel', 'telephones', 'preferred_forename', 'dietary_needs', 'addresses', 'emails'];
  // Counts down because the log puts new entries in front: step 17 lies 52 days back and step 0
  // one day.
  for (let step = 17; step >= 0; step--) {
    const file = child(20 + step * 3);
    const name = past[step % past.length];
    // Logs without deciding, so nobody's data changes. Steps 3, 8 and 13 are the rejected ones,
    // and the two first employees take turns.
    desk.note(
      file,
      name,
      name === 'travel' ? '2' : file.fields[name].data,
      step % 5 !== 3,
      employees[step % 2],
      daysAgo(1 + step * 3),
    );
  }

  const submit = (index: number, changes: Record<string, unknown>, days: number) => {
    const { person, from } = child(index);
    // Fetches the desk's own file again, since a change put into the copy from `child` would be
    // lost to `withChanges`.
    desk.submit(desk.fileOf('learner', person), changes, from, daysAgo(days));
  };
  const home = {
    type: 'Home',
    house_number: '4',
    street: 'Orchard Rise',
    town: 'Larkfield',
    post_code: 'LK4 2PT',
    move_cohabitees: true,
  };
  submit(9, { addresses: [home], travel: '1', dietary_needs: [{ id: '2' }, { id: '5' }] }, 3);
  submit(0, { medical_conditions: [{ id: '5' }] }, 2);
  submit(14, { telephones: [{ number: '07700 900461', location: 'Mobile', main: true, primary: false }] }, 1);
  const cars = [{ model: 'Estate', colour: 'Green', registration: 'LK24 XYZ' }];
  // Staff send in changes for themselves, so the person and the sender are the same.
  desk.submit(desk.fileOf('employee', employees[3]), { cars }, named('employee', employees[3]), daysAgo(1));
  return desk;
});
