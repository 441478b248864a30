/*
 * Checks the gauge, term, chart and conversation log functions against tables of inputs and
 * expected results. The records are small and the dates fixed, so no result hangs on the day of
 * the run. Log columns are compared by their text alone, with the tags taken out.
 */
import { describe, expect, it } from 'vitest';
import type { Series } from '../shared/replies.ts';
import { linesOf } from './chart-lines.ts';
import { degreesOf, firstReadingOf, getArcColour, percentAt, readingOf } from './gauge-values.ts';
import { checkIns, lowMoods, supportMessages } from './log-entries.ts';
import { runningTerm, termBefore } from './terms.ts';

describe('a gauge', () => {
  // 180 degrees stand for 100 percent. The first three rows sit on either side of two borders: the
  // reading changes between 19 and 20 percent, the colour between 20 and 21.
  it.each([
    ['Mood', 19, 34, '0/5', 'rgb(255,0,0)'],
    ['Mood', 20, 36, '1/5', 'rgb(255,0,0)'],
    ['Mood', 21, 38, '1/5', 'rgb(255,164,53)'],
    ['Mood', 60, 108, '3/5', 'rgb(255,222,71)'],
    ['Mood', 100, 180, '5/5', 'rgb(54,180,83)'],
    ['Wellbeing', 33.3, 60, '33%', 'rgb(255,164,53)'],
    ['Wellbeing', 62.5, 112, '62%', 'rgb(28,230,192)'],
  ])('%s at %s ends at %s degrees, reading %s', (label, percent, degrees, reading, colour) => {
    // Reading and colour come from the percentage got back from the whole degrees, not from the
    // input: 62.5 percent ends at 112 degrees, which is about 62.2 percent and reads 62%.
    const reached = percentAt(degreesOf(percent));
    expect([degreesOf(percent), readingOf(label, reached), getArcColour(reached)]).toEqual([degrees, reading, colour]);
  });

  // 0 counts as no value here, and the wording depends on the label.
  it('without a value says so', () => {
    expect([firstReadingOf('Mood', 0), firstReadingOf('Wellbeing', 0)]).toEqual(['Unknown', '-']);
  });
});

describe('the term to compare with', () => {
  const [spring, summer, autumn, next] = ['2026-01-05', '2026-04-13', '2026-09-07', '2027-01-04'].map(
    (date_from, id) => ({ id, date_from }),
  );

  // Each list is wrapped once more, because `it.each` spreads a row over the arguments of the
  // test.
  it.each([[[spring, summer, autumn, next]], [[next, autumn, summer, spring]], [[summer, next, spring, autumn]]])(
    'is found in any order',
    (terms) => {
      // Months count from 0, so this is 7 September 2026, the day on which autumn starts. A term
      // runs from its first day on, which makes autumn the running term and summer the one before.
      expect(termBefore(terms, runningTerm(terms, new Date(2026, 8, 7, 8)))).toBe(summer);
      expect(termBefore(terms, spring)).toBeUndefined();
      // On 1 January 2025 no term has started, so `termBefore` gets undefined as its reference and
      // hands it on.
      expect(termBefore(terms, runningTerm(terms, new Date(2025, 0, 1)))).toBeUndefined();
    },
  );
});

describe("the chart's lines", () => {
  // The index of a mood becomes the day of its date, so index 1 gives 2026-09-02. The pattern
  // holds for up to nine moods.
  const record = (key: string, moods: number[], percents: number[]): Series => ({
    key,
    moods: moods.map((avg_mood, week) => ({ start_date: `2026-09-0${week + 1}`, avg_mood })),
    wellbeing: percents.map((percent) => ({ percent })),
  });
  const selected = record('selected', [3, 0], [0, 100]);
  const school = record('wellbeing-school', [1, 1, 1], [50, 25, 75]);

  it('have the weeks of the first record, gaps for 0, and wellbeing on the mood scale', () => {
    // Two weeks in the first record cut the school's three values to two and fill the shorter
    // record up with null. The expected wellbeing fits 1 + percent / 25: 50 becomes 3, 25 becomes
    // 2 and 100 becomes 5. The school has a wellbeing line but no mood line, and it comes last
    // although it was passed second.
    expect(linesOf([selected, school, record('previous', [4], [])])).toEqual({
      labels: ['01/09', '02/09'],
      series: [
        { className: 'series-selected-mood', data: [3, null] },
        { className: 'series-selected-wellbeing', data: [null, 5] },
        { className: 'series-previous-mood', data: [4, null] },
        { className: 'series-previous-wellbeing', data: [null, null] },
        { className: 'series-wellbeing-school', data: [3, 2] },
      ],
    });
    // Without a previous record the school's line moves up to index 2, right after the two
    // selected ones.
    expect(linesOf([selected, school])?.series[2].className).toBe('series-wellbeing-school');
  });

  // The cases are no reply, an empty one, an error in place of a list, a record without values and
  // an empty entry.
  it.each([[null], [[]], [{ status: 'error' }], [[{ key: 'selected' }]], [[null]]])('are none for %j', (reply) => {
    expect(linesOf(reply as Series[])).toBeNull();
  });
});

describe('the conversation log', () => {
  const status = 'success';
  // The expected text keeps 14:47 as written, so the result is the same in whatever time zone the
  // test runs.
  const created_at = '2024-10-25T14:47:00.000000Z';
  const log_date = '2024-10-25 14:47:00';
  const awful = '25/10/2024 14:47|Mood: Feels Awful >';
  // Cuts the markup at its tags and joins the pieces that hold text with "|", so a change of tags
  // alone breaks no test. An escaped ">" is turned back, in both its numeric and its named form.
  const linesIn = (column: unknown) =>
    String(column)
      .split(/<[^>]+>/)
      .filter(Boolean)
      .join('|')
      .replace(/&#62;|&gt;/g, '>');

  // The columns are built while this table is being read, before a test starts. A successful reply
  // without a list says that nothing was found, whereas a null reply reports an error.
  it.each([
    [
      checkIns({ status, check_ins: [{ created_at }] }, 'Student'),
      '25/10/2024 14:47|Check-in request submitted by student',
    ],
    [
      checkIns({ status, check_ins: [{ created_at: '2024-10-25', teacher_name: 'Ms Ray', notes: 'Fine' }] }, ''),
      '25/10/2024 by Ms Ray|Fine',
    ],
    [checkIns({ status }, ''), 'No check-in requests found.'],
    [supportMessages({ status, messages: [] }, ''), 'No support messages found.'],
    [supportMessages(null, ''), 'An error occurred loading this data.'],
    [
      lowMoods(
        { status, moods: [{ log_date, emotion: 'Sad', emotion_context: 'Lonely', attributors: ['Home', 'Sleep'] }] },
        '',
      ),
      `${awful} Sad > Lonely|Attributor(s): Home, Sleep`,
    ],
    [
      lowMoods({ status, moods: [{ log_date, emotion: 'Sad', attributors: [] }] }, ''),
      `${awful} Sad|Attributor(s): Not specified`,
    ],
    [
      lowMoods({ status, moods: [{ log_date, emotion_context: 'Lonely' }] }, ''),
      `${awful} Reason not specified|Attributor(s): Not specified`,
    ],
    [lowMoods({ status }, ''), 'No low moods found.'],
  ])('column %# reads as it should', (column, expected) => {
    expect(linesIn(column)).toBe(expected);
  });
});
