import { dayjs } from '../../../ui/dates/dates';
import { getDateParams, processSubmissionFields } from './review';
import { Wording, loggedValue, submittedValue } from './value-lines';

describe("the log's days", () => {
  // Counted from 2026-11-09, thirty days back is 2026-10-10. A future or unreadable day falls back
  // to its default, and an end before the start becomes today. In the fifth case the default start
  // has a time of 00:30, so the end on that same day passes only because days are compared, not
  // times.
  it.each([
    [undefined, undefined, '2026-10-10', '2026-11-09'],
    ['2026-11-10', 'soon', '2026-10-10', '2026-11-09'],
    ['2026-11-09', '2026-11-09', '2026-11-09', '2026-11-09'],
    ['2026-11-05', '2026-11-04', '2026-11-05', '2026-11-09'],
    [undefined, '2026-10-10', '2026-10-10', '2026-10-10'],
    ['2026-01-01', '2026-08-01', '2026-01-01', '2026-08-01'],
  ])('%s to %s', (dateFrom, dateTo, from, to) => {
    expect(getDateParams({ dateFrom, dateTo }, dayjs('2026-11-09T00:30'))).toEqual({ dateFrom: from, dateTo: to });
  });
});

describe('values under review', () => {
  const list = ['One', 'Two', 'Three'].map((description, index) => ({ id: index + 1, description }));
  // With parameters it returns the label and a colon; otherwise it returns the part of the key
  // after the first dot, which is what the expected lines show.
  const translate: Wording['translate'] = (key, params) => (params ? `${params['LABEL']}:` : key.split('.')[1]);
  const wording = { lookups: { list, title: [{ id: 3, description: 'Mr' }] }, translate };
  const phone = { number: '0123', location: 'Home', main: true, primary: false };
  const texts = (blocks: { text: string }[][]) => blocks.flat().map(({ text }) => text);

  it('marks what a multiple choice has gained and lost, in the order of the ids', () => {
    // Ids 2 and 1 become 3 and 2: One is lost, Three is gained, and Two is on both sides and gets
    // no look.
    const change = {
      type: 'id-lookup-array',
      lookup_key: 'list',
      original: [{ id: 2 }, { id: 1 }],
      new: [{ id: 3 }, { id: 2 }],
    };
    const { needs } = processSubmissionFields({ needs: change });
    expect(submittedValue('needs', needs, 'original', wording)).toEqual([
      [{ text: 'One', look: 'removed' }, { text: 'Two' }],
    ]);
    expect(submittedValue('needs', needs, 'new', wording)).toEqual([
      [{ text: 'Two' }, { text: 'Three', look: 'added' }],
    ]);
    expect(() => processSubmissionFields({ needs: { ...change, original: [{}] } })).toThrow('Expected id attribute');
  });

  // Each case gives a field's name, its type, the submitted value and the expected lines. The text
  // '2' finds nothing, because lookup ids are numbers here. Priority 0 must still be shown, though
  // it is falsy. A contact without an id is headed as new, and its phone and address each fold
  // into one line.
  it.each<[string, string, unknown, string[]]>([
    ['travel', 'id-lookup', 2, ['Two']],
    ['travel', 'id-lookup', '2', []],
    ['telephones', 'bespoke', [phone], ['0123', 'Home', 'IS_MAIN']],
    [
      'addresses',
      'bespoke',
      [{ house_number: '4', street: 'Rise', type: 'Home', move_cohabitees: true }],
      ['4 Rise', 'Home', 'MOVE_OCCUPANTS'],
    ],
    ['weekly_meal_pattern', 'bespoke', [{ day_of_week: 'Monday', meal_type_id: 1 }], ['Monday: One']],
    [
      'family_contacts',
      'bespoke',
      [{ id: 90, surname: 'Reed', relationship: list[0], priority: 0, main_telephone: true }],
      ['Reed', 'One', 'PRIORITY 0', 'PHONE'],
    ],
    [
      'family_contacts',
      'bespoke',
      [
        {
          ...{ forename: 'Tom', surname: 'Reed', title_id: 3, relationship: list[0], priority: 0 },
          ...{ emails: [], telephones: [phone], addresses: [{ street: 'Rise', town: 'Elm', type: 'Home' }] },
        },
      ],
      ['NEW_CONTACT:', 'Mr Tom Reed', 'One', 'PRIORITY 0', '0123, Home, IS_MAIN', 'Rise, Elm, Home'],
    ],
  ])('shows a submitted %s (%s) %j', (name, type, value, lines) => {
    expect(texts(submittedValue(name, { type, lookup_key: 'list', new: value }, 'new', wording))).toEqual(lines);
  });

  it('logs flags whether they are set or not', () => {
    // Unlike a submitted phone, which lists just the flag that is set, a logged one also says NO
    // for primary.
    expect(texts(loggedValue({ type: 'bespoke', new: [phone] }, wording))).toEqual([
      '0123',
      'LOCATION: Home',
      'MAIN: YES',
      'PRIMARY: NO',
    ]);
  });
});
