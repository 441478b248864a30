import { TestBed } from '@angular/core/testing';
import { LanguageService } from '../../../core/i18n/language-service';
import { ClubAttendanceRow } from './attendance-rows';
import { TClubAttendanceOverview } from './t-club-attendance-overview';

const chess = (attended: number | string | null) => [{ club_id: '1', attended }];
const learners: ClubAttendanceRow[] = [
  { student_id: 1, name: 'E', sen: '1', total: 10, club_attendance: chess('10') },
  { student_id: 2, name: 'A', sen: '2', total: 3 },
  { student_id: 3, name: 'D', sen: '3', total: 1, club_attendance: chess(null) },
  { student_id: 4, name: 'B', sen: '4', total: 9, club_attendance: chess(9) },
  { student_id: 5, name: 'C', sen: '5', total: 2, club_attendance: [{ club_id: 2, attended: 2 }] },
];
const [SEN, CLUB, TOTAL] = [3, 4, 5];

describe('the club attendance table', () => {
  // A number is a press on that column's head, a text a new report whose club has that name.
  it.each<[string, (number | string)[], string]>([
    ['by name at first', ['Chess'], 'ABCDE'],
    ['by figures, empty entries, no entries', ['Chess', CLUB], 'BEDAC'],
    ['the other way round, with equal rows as they stood', ['Chess', CLUB, CLUB], 'ACDEB'],
    ['by the same club in a new report', ['Chess', CLUB, CLUB, 'Chess'], 'ACDEB'],
    ['by the total in a new report', ['Chess', TOTAL, TOTAL, 'Chess'], 'EBACD'],
    ['by name, in its next direction, when the club has gone', ['Chess', CLUB, 'Choir'], 'EDCBA'],
    ['by name in a new report after a tag', ['Chess', 0, SEN, 'Chess'], 'ABCDE'],
    ['by a club that shares a name and a direction with a column', ['total', TOTAL, CLUB], 'CADEB'],
  ])('sorts %s', (_, steps, order) => {
    TestBed.overrideProvider(LanguageService, { useValue: { translate: (key: string) => key } });
    const fixture = TestBed.createComponent(TClubAttendanceOverview);
    const all = (selector: string): HTMLElement[] => [...fixture.nativeElement.querySelectorAll(selector)];
    all('ui-table')[0].scrollTo = () => undefined;
    for (const step of steps) {
      if (typeof step === 'number') all('thead button')[step].click();
      else {
        const report = { clubs: [{ club_id: 1, club_name: step }], learners: structuredClone(learners) };
        fixture.componentRef.setInput('analyticsData', report);
      }
      fixture.detectChanges();
    }
    expect(
      all('tbody th')
        .map((cell) => cell.textContent.trim())
        .join(''),
    ).toBe(order);
  });
});
