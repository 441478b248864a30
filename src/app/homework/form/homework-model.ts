import { inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { sameId } from '../../core/utilities/same-id';
import { formats } from '../../ui/dates/date-formats';
import { dayjs, readAnyDate } from '../../ui/dates/dates';
import { HomeworkItem, Id } from '../services/homework-records';

/** What the staff's form holds; null is a field left empty. */
export interface HomeworkFormModel {
  activity: string;
  description: string;
  subject_id: Id | null;
  teaching_group_id: Id | null;
  due_date: string | null;
  available_date: string | null;
  duration: number | null;
  due_reminder: string | null;
}

/** What the form reads of the register that it was opened from. */
export interface FormRegister {
  type?: string;
  teaching_group?: { id: Id; subject_id?: Id } | null;
}

export interface FormStart {
  homework?: HomeworkItem;
  selectedClass?: { id?: Id | null } | null;
  register?: FormRegister;
}

type Choices = readonly { id?: Id | null }[];

/** The subjects to choose from, after the entry for any other. Called where one may `inject`. */
export function subjectChoices<Subject extends object>(subjects: readonly Subject[]) {
  return [{ id: '-1', name: inject(LanguageService).translate('HOMEWORK.OTHER_SUBJECT') }, ...subjects];
}

const TIME = /^([01]\d|2[0-3]):[0-5]\d$/;

/**
 * The form as it opens. A lesson's class and subject come before those of the picker and of the homework, which keeps
 * its own, though the school may have given it up.
 */
export function startModel(
  { homework, selectedClass, register }: FormStart,
  subjects: Choices,
  classes: Choices,
): HomeworkFormModel {
  const among = (choices: Choices, wanted?: Id | null) => choices.find(({ id }) => sameId(id, wanted))?.id ?? null;
  const lesson = register?.type?.toLowerCase() === 'lesson' ? register.teaching_group : null;
  return {
    activity: homework?.activity ?? '',
    description: homework?.description ?? '',
    subject_id:
      among(subjects, lesson?.subject_id) ?? among(subjects, homework?.subject_id) ?? homework?.subject_id ?? null,
    teaching_group_id: among(classes, lesson?.id) ?? selectedClass?.id ?? homework?.teaching_group_id ?? null,
    due_date: readAnyDate(homework?.due_date)?.format(formats.apiDate) ?? null,
    available_date: readAnyDate(homework?.available_date)?.format(formats.apiDateTime) ?? null,
    duration: Number(homework?.duration) || null,
    due_reminder: reminderOf(homework?.due_reminder),
  };
}

/** What a copy begins with: a day or a release that lies behind is to be chosen anew. */
export function toCopy(homework: HomeworkItem): HomeworkItem {
  const { due_date, available_date, ...rest } = homework;
  if (readAnyDate(due_date)?.isBefore(dayjs(), 'day')) return { ...rest, due_reminder: null };
  return { ...rest, due_date, ...(readAnyDate(available_date)?.isAfter(dayjs()) && { available_date }) };
}

export function creationParams(model: HomeworkFormModel, learner_ids: Id[]): Record<string, unknown> {
  return { ...filledFields(model), learner_ids };
}

/** An update names no learners, and takes the subject away by naming none. */
export function updateParams(model: HomeworkFormModel, homework_id: Id): Record<string, unknown> {
  return { homework_id, subject: null, ...filledFields(model) };
}

function filledFields(model: HomeworkFormModel): Record<string, unknown> {
  const { activity, description, subject_id: subject, due_date, teaching_group_id, duration, due_reminder } = model;
  const fields = { activity, description, subject, due_date, format: 1, teaching_group_id, duration, due_reminder };
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
}

function reminderOf(time: string | null | undefined): string | null {
  if (!time) return null;
  if (TIME.test(time)) return time;
  console.warn('Invalid due reminder time format');
  return null;
}
