/*
 * Turns a learner's details into the tables to draw, and tells whether anything is on record. The
 * second answer is built on the first, so a table added to the list counts as a record unless it
 * is filtered out there.
 */
import { DetailSection } from '../services/l-register-service';
import { LearnerRegisterDetails } from '../services/registers-details';

export interface DetailTable {
  /** Translation key. */
  title: string;
  section: DetailSection;
  rows: object[];
}

/** What the school has recorded of a learner, in the order shown; what has no rows is left out. */
export function detailTables(details: LearnerRegisterDetails): DetailTable[] {
  const { behaviour } = details;
  const tables: [title: string, section: DetailSection, rows: object[] | null | undefined][] = [
    ['ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENTS', 'achievements', behaviour?.achievements],
    ['ACHIEVEMENT_BEHAVIOUR.INCIDENTS', 'incidents', behaviour?.incidents],
    ['DETENTION.DETENTIONS', 'detentions', behaviour?.detentions],
    ['EXAM.ACCESS_ARRANGEMENTS', 'examAccessArrangements', details.sen_exam_access_arrangements],
    ['SEN.SEN_NEEDS', 'currentNeeds', details.sen_current_needs],
    ['SEN.SEN_DESCRIPTIONS', 'SENfullDescriptions', details.sen_documents],
    ['SEN.SEN_STRATEGIES', 'strategies', details.sen_strategies],
    ['MEDICAL.MEDICAL_CONDITIONS', 'medicalConditions', details.medical_conditions],
    ['PARENTAL_CONSENT.PARENTAL_CONSENTS', 'parentalConsents', details.parental_consents],
  ];
  // `flatMap` drops an empty array and keeps a single object, so null, undefined and empty rows
  // all vanish in one pass.
  return tables.flatMap(([title, section, rows]) => (rows?.length ? { title, section, rows } : []));
}

/** Important notes and exam arrangements do not count as records. */
export function hasNoRecords(details: LearnerRegisterDetails): boolean {
  const tables = detailTables(details).filter(({ section }) => section !== 'examAccessArrangements');
  // Tags and the low mood time have no table, so they are asked for separately: details with one
  // tag give no tables and yet are not empty.
  return !tables.length && !details.custom_tags?.length && !details.kelmo_logged_low_mood;
}
