/*
 * Describes the columns of the timetable, entries and results tables as plain data. The columns
 * for the board and the code are spread into all three, so a change to them shows in each table.
 */
import { showDateText } from '../../ui/dates/date-text';
import { compareDates } from '../../ui/tables/comparators';
import { TextColumn } from '../parts/text-table';
import { Exam, ExamEntry, ExamResult, ExamTimetableEntry } from './exam-records';

const paper: TextColumn<Exam>[] = [
  { key: 'board', title: 'EXAM.BOARD_LEVEL', thenBy: ['level'], below: ({ level }) => level },
  { key: 'code', title: 'EXAM.CODE_EXAM', thenBy: ['title'], below: ({ title }) => title, isTitle: true },
];

/**
 * The first column is keyed by the number in `datetime` but shows the written date: as text, "02
 * Jun 2024" would come before "14 May 2024". An entry without a fixed time has no date, and its
 * `hour` carries the school's words.
 */
export const timetableColumns: TextColumn<ExamTimetableEntry>[] = [
  { key: 'datetime', title: 'EXAM.DATE_START_TIME', text: ({ date }) => date, below: ({ hour }) => hour },
  ...paper,
  { key: 'room', title: 'EXAM.ROOM', isShort: true },
  { key: 'seat', title: 'EXAM.SEAT', isShort: true },
  { key: 'duration', title: 'EXAM.DURATION', isShort: true },
];

export const entryColumns: TextColumn<ExamEntry>[] = [{ key: 'season', title: 'EXAM.SEASON' }, ...paper];

export const resultColumns: TextColumn<ExamResult>[] = [
  { key: 'date', title: 'DATE_TIMING.DATE', compare: compareDates, text: ({ date }) => showDateText(date) },
  ...paper,
  { key: 'result', title: 'EXAM.RESULT', isShort: true },
  { key: 'equivalent', title: 'EXAM.EQUIVALENT', isShort: true },
];
