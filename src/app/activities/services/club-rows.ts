import { joinName } from '../../core/utilities/join-name';
import { LearnerRecord } from '../../people/services/learner-records';
import {
  AttendanceExport,
  ClubLearner,
  ClubMember,
  ClubRegisterLearner,
  Id,
  SessionAttendanceEntry,
} from './club-records';

const EXPORT_HEADS = [
  'ROLE.LEARNER',
  'STUDENT_ACCOUNT_DETAILS.ADMISSIONNUMBER',
  'GROUP.FORM_GROUP',
  'GROUP.YEAR',
  'MEDICAL.MEDICAL',
  'STUDENT_ACCOUNT_DETAILS.PP',
  'STUDENT_ACCOUNT_DETAILS.EAL',
  'SEN.SEN',
];

/** A club names people by numbers, the directories by texts. */
function byId<T extends { id: Id }>(records: readonly T[] | null | undefined): Map<string, T> {
  return new Map(records?.map((record) => [String(record.id), record]));
}

export function idsOf(records: readonly { id: Id }[] | null | undefined): Id[] {
  return records?.map(({ id }) => id) ?? [];
}

/** Those of a directory who are named, in the directory's order. */
export function namedIn<T extends { id: Id }>(directory: readonly T[], ids: readonly Id[]): T[] {
  const named = new Set(ids.map(String));
  return directory.filter(({ id }) => named.has(String(id)));
}

/** Each learner with what the club knows of them. */
export function prepClubLearners(learners: LearnerRecord[], members: ClubMember[] | null | undefined): ClubLearner[] {
  const memberOf = byId(members);
  return learners.map((learner) => ({ ...learner, ...memberOf.get(String(learner.id)), id: learner.id }));
}

/** A row for each entry of the session, also for a learner who is no member. */
export function registerRows(
  directory: LearnerRecord[],
  members: ClubMember[] | null | undefined,
  attendance: SessionAttendanceEntry[] | null | undefined,
): ClubRegisterLearner[] {
  const [learnerOf, memberOf] = [byId(directory), byId(members)];
  return (attendance ?? []).map((entry) => {
    const id = String(entry.learner_id);
    const known = { forename: '', surname: '', ...memberOf.get(id), ...learnerOf.get(id) };
    return { ...known, ...entry, id, attended: !!entry.attended };
  });
}

/** Whoever stays keeps the mark, and whoever comes is absent. Somebody whom the picker could not offer stays too. */
export function changedRegister(
  rows: ClubRegisterLearner[],
  picked: LearnerRecord[],
  directory: LearnerRecord[],
): ClubRegisterLearner[] {
  const [rowOf, offered] = [byId(rows), byId([...directory, ...picked])];
  return [
    ...picked.map((learner) => rowOf.get(String(learner.id)) ?? { ...learner, attended: false }),
    ...rows.filter(({ id }) => !offered.has(String(id))),
  ];
}

/** The head, then a row for each learner: "/" for present, "X" for absent, "-" for not on that register. */
export function formatDataForExporting(reply: AttendanceExport, translate: (key: string) => string): string[][] {
  const sessions = reply.sessions ?? [];
  const marks = sessions.map(
    ({ attendance }) =>
      new Map(attendance?.map(({ learner_id, attended }) => [String(learner_id), attended ? '/' : 'X'])),
  );
  const head = [...EXPORT_HEADS.map((key) => translate(key)), ...sessions.map(({ start_time }) => start_time)];
  const rows = (reply.learners ?? []).map((learner) => [
    joinName(learner),
    learner.admission_number,
    learner.form_group,
    learner.year_group,
    learner.medical_condition,
    learner.pupil_premium,
    learner.eal || translate('CLUB.NOT_EAL'),
    learner.sen,
    ...marks.map((markOf) => markOf.get(String(learner.id)) ?? '-'),
  ]);
  return [head, ...rows].map((row) => row.map((cell) => String(cell ?? '')));
}
