import { Injectable } from '@angular/core';

/** A field of a row and how it is shown. */
export interface DetailKey {
  name: string;
  type: 'date' | 'list' | 'text' | 'time' | 'access';
  modifier?: string;
}

/** A column shows fields of the row, or the files that came with it. */
export interface DetailColumn {
  /** Translation key of the heading. */
  name: string;
  modifier: string;
  keys?: DetailKey[];
  type?: 'notes' | 'sen-notes';
}

export type DetailSection =
  | 'achievements'
  | 'incidents'
  | 'detentions'
  | 'currentNeeds'
  | 'examAccessArrangements'
  | 'SENfullDescriptions'
  | 'medicalConditions'
  | 'parentalConsents'
  | 'strategies'
  | 'tagDetails';

const column = (name: string, modifier: string, ...keys: DetailKey[]): DetailColumn => ({ name, modifier, keys });
const key = (name: string, type: DetailKey['type'] = 'text', modifier?: string): DetailKey => ({
  name,
  type,
  ...(modifier && { modifier }),
});

const typeAndDate = (modifier: string) =>
  column('REGISTER.TYPE_DATE', modifier, key('date', 'date', '_gray'), key('types', 'list'));
const commentAndTeacher = (modifier: string) =>
  column('REGISTER.COMMENT_TEACHER', modifier, key('comments'), key('teacherName'));

/** The columns in which a learner's details are shown, by section. */
@Injectable({ providedIn: 'root' })
export class LRegisterService {
  readonly tables: Record<DetailSection, DetailColumn[]> = {
    achievements: [
      typeAndDate('_achievements-date-type'),
      commentAndTeacher('_achievements-comment'),
      column('REGISTER.INFORMATION', '_achievements-information', key('lesson_information')),
      column('ACHIEVEMENT_BEHAVIOUR.POINTS', '_achievements-points', key('points')),
    ],
    incidents: [
      typeAndDate('_incidents-date-type'),
      commentAndTeacher('_incidents-comment'),
      column('REGISTER.INFORMATION', '_incidents-information', key('lesson_information')),
      column('ACHIEVEMENT_BEHAVIOUR.LOCATION', '_incidents-location', key('location')),
      column('ACHIEVEMENT_BEHAVIOUR.POINTS', '_incidents-points', key('points')),
    ],
    detentions: [
      column('DATE_TIMING.DATE', '_detentions-date', key('date', 'date')),
      column('DATE_TIMING.START_TIME_CAPITALISE', '_detentions-start', key('start_time', 'time', '_inline')),
      column('DATE_TIMING.END_TIME_CAPITALISE', '_detentions-end', key('end_time', 'time')),
      column('DETENTION.REASON', '_detentions-reason', key('reason')),
      column('ACHIEVEMENT_BEHAVIOUR.LOCATION', '_detentions-location', key('location')),
      column('ATTENDANCE.ATTENDED', '_detentions-attended', key('attended')),
    ],
    currentNeeds: [
      column('SEN.RANK', '_needs-rank', key('ranking')),
      column('DATE_TIMING.START_DATE_CAPITALISE', '_needs-start', key('start_date', 'date')),
      column('SEN.NEED_TYPE', '_needs-type', key('needType')),
      column('SEN.DESCRIPTION', '_needs-description', key('description')),
    ],
    examAccessArrangements: [
      column('EXAM.ARRANGEMENT', '_exams-arrangement', key('arrangement')),
      column('EXAM.EXTRA_TIME', '_exams-extra-time', key('extra_time')),
      column('EXAM.COMMENT', '_exams-comment', key('comment')),
    ],
    SENfullDescriptions: [
      column('SEN.SUMMARY', '_sen-summary', key('summary')),
      column('SEN.TYPE', '_sen-type', key('type')),
      column('SEN.LAST_MODIFIED', '_sen-date', key('date', 'date')),
      column('SEN.COMMENTS', '_sen-comments', key('comments')),
      { name: 'ATTACHMENT.ATTACHMENTS_WITH_BRACKETS', modifier: '_sen-attachments', type: 'sen-notes' },
    ],
    medicalConditions: [
      column('MEDICAL.DESCRIPTION', '_medical-description', key('description')),
      { name: 'MEDICAL.SUMMARY_COMMENTS_ATTACHMENTS', modifier: '_medical-notes', type: 'notes' },
    ],
    parentalConsents: [
      column('PARENTAL_CONSENT.DESCRIPTION', '_consents-description', key('description')),
      column('PARENTAL_CONSENT.STATUS', '_consents-status', key('granted', 'access')),
    ],
    strategies: [
      column('SEN.TITLE', '_strategies-title', key('title')),
      column('SEN.STRATEGY', '_strategies-strategy', key('strategy')),
    ],
    tagDetails: [
      column('TAG.TAG', '_custom_tag_details', key('name')),
      column('TAG.VALUE', '_custom_tag_details', key('value')),
    ],
  };
}
