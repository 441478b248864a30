import { compareNumbers } from '../../../ui/tables/comparators';
import { SortColumn } from '../../../ui/tables/use-sortable-items';

export interface AttendedClub {
  club_id: string | number;
  club_name: string;
}

type Figure = number | string | null;

export interface ClubAttendanceRow {
  student_id: string | number;
  name?: string;
  eal?: unknown;
  pupil_premium?: unknown;
  sen?: unknown;
  total?: Figure;
  club_attendance?: { club_id: string | number; attended?: Figure }[] | null;
}

export interface ClubAttendanceAnalytics {
  clubs: AttendedClub[];
  learners: ClubAttendanceRow[];
}

/** Null where the learner's entry has no figure, and undefined where there is no entry. */
export function attendedOf({ club_attendance }: ClubAttendanceRow, club: AttendedClub): Figure | undefined {
  const entry = club_attendance?.find(({ club_id }) => String(club_id) === String(club.club_id));
  return entry && (entry.attended ?? null);
}

/** Upwards: the figures by size, then entries without one, then learners without an entry. */
export function clubColumn(club: AttendedClub): SortColumn<ClubAttendanceRow> {
  const rankOf = (attended: unknown) => [null, undefined].indexOf(attended as null);
  return {
    value: (row) => attendedOf(row, club),
    compare: (a, b) => rankOf(a.value) - rankOf(b.value) || compareNumbers(a, b),
  };
}
