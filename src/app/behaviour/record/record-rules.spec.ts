/*
 * Checks the rules behind the record form on plain objects, with no component or service set up.
 * The cases follow a record's path in reverse: first the requests that are sent, then the points,
 * then the draft that reacts to choices, and last the fields that are offered. The type helper
 * supplies the entries they share.
 */
import { BehaviourAchievementLookups, DescribedLookup } from '../services/behaviour-lookups';
import { RecordDraft } from './record-draft';
import { fieldsOf } from './record-fields';
import { RecordValues, achievementRequest, arePointsValid, behaviourRequest, pointsOf } from './write-requests';

/**
 * The extra properties are spread last, so they can override the defaults, as active: false does
 * below.
 */
const type = (id: number, points?: unknown, more = {}) =>
  ({ id, description: `Type ${id}`, active: true, points, ...more }) as DescribedLookup;

describe('the write requests', () => {
  const least: RecordValues = { primaryType: type(4), additionalTypes: [], points: '0' };
  const most: RecordValues = {
    primaryType: type(4),
    additionalTypes: [type(9), type(2)],
    bullyingType: { id: 11 },
    activity: { id: 12 },
    actionTaken: { id: 13 },
    location: { id: 14 },
    dateOfAction: '2026-11-10',
    actionedBy: { id: 15 },
    time: { id: 16 },
    date: '2026-11-09',
    status: { id: 17 },
    points: '6',
    selectedSession: { id: 18 },
    comment: 'Why',
  };

  it('name everything that was entered, in the order of the server', () => {
    // Compared as text because an object comparison would ignore the order of the keys. The chosen
    // session 18 is absent: learners are handed to a detention in a request of its own, after the
    // record is written.
    expect(JSON.stringify(behaviourRequest(most, [1, 2], 77))).toBe(
      JSON.stringify({
        learner_ids: [1, 2],
        type_ids: [4, 9, 2],
        bullying_type_id: 11,
        points: 6,
        activity_id: 12,
        action_id: 13,
        location_id: 14,
        action_date: '2026-11-10',
        date: '2026-11-09',
        action_employee_id: 15,
        time_id: 16,
        status_id: 17,
        comments: 'Why',
        register_id: 77,
      }),
    );
    // The same full draft goes in, but the values that belong to behaviour, such as location and
    // status, must not come out.
    expect(JSON.stringify(achievementRequest(most, [1], 77))).toBe(
      JSON.stringify({
        learner_ids: [1],
        type_ids: [4, 9, 2],
        activity_id: 12,
        date: '2026-11-09',
        comments: 'Why',
        points: 6,
        register_id: 77,
      }),
    );
  });

  it.each<[string, Partial<RecordValues>]>([
    ['what was never set', {}],
    ['what was emptied', { date: null, comment: '', activity: null }],
    ['a placeholder', { activity: { id: -1 }, location: { id: '-1' } }],
    ['an entry without an id', { activity: { id: 0 }, time: {} }],
  ])('leave out %s, and keep 0 points', (_, values) => {
    for (const request of [behaviourRequest, achievementRequest]) {
      // The strict comparison also fails on a key that is present but undefined, so the keys must
      // be missing altogether. Points of 0 must survive although 0 is falsy.
      expect(request({ ...least, ...values }, [1])).toStrictEqual({ learner_ids: [1], type_ids: [4], points: 0 });
    }
  });
});

describe('the points', () => {
  // Strings are added as numbers, so '3' and '2' make 5 and not 32, and missing points count as 0.
  // A sum may be negative: the draft would then hold '-3', which the form reports as out of range.
  it.each([
    [3, [1, 2], 6],
    ['3', ['2'], 5],
    [undefined, [2], 2],
    [3, [1, undefined], 3],
    [1, [-4], -3],
  ])('of %s and %j are %i', (main, others, sum) => {
    expect(pointsOf({ primaryType: type(1, main), additionalTypes: others.map((points) => type(2, points)) })).toBe(
      sum,
    );
  });

  it('are whole numbers from 0 up', () => {
    // Empty and unset points are refused too, so a form without points is not complete.
    expect(['0', '12', '-1', '1.5', '', undefined].filter(arePointsValid)).toEqual(['0', '12']);
  });
});

describe('a draft', () => {
  const [late, rude, unkind] = [type(1, 1), type(2, 2), type(3, 4, { is_bullying_type: true })];
  const newDraft = () => new RecordDraft([late, rude, unkind], '2026-11-09');

  it('takes its main type out of the additional ones, and replaces typed points', () => {
    const draft = newDraft();
    draft.set('additionalTypes', [late, rude]);
    draft.set('points', '10');
    // The new main type, worth 2, leaves the additional ones, where late, worth 1, remains. The
    // sum 3 replaces the typed 10.
    draft.set('primaryType', rude);
    expect(draft.selectedFields).toMatchObject({ additionalTypes: [late], points: '3' });
    expect(draft.additionalChoices).toEqual([late, unkind]);
  });

  it('asks about bullying only when the main type changes, and sends no kind of it from a disabled field', () => {
    const draft = newDraft();
    draft.set('additionalTypes', [unkind]);
    // An additional type alone does not settle the question.
    expect(draft.isBullyingType).toBe(false);
    // Now late and unkind are looked at together, and unkind makes it a bullying type. Emptying
    // the additional types afterwards does not undo that.
    draft.set('primaryType', late);
    draft.set('bullyingType', { id: 5 });
    draft.set('additionalTypes', []);
    expect(draft.values.bullyingType).toEqual({ id: 5 });
    draft.set('primaryType', rude);
    // The draft keeps the kind of bullying, while the values to be sent hold null.
    expect([draft.selectedFields.bullyingType, draft.values.bullyingType]).toEqual([{ id: 5 }, null]);
  });

  it('needs the date of an action that was taken, which a placeholder is not', () => {
    const draft = newDraft();
    const needsDate = (id: number) => (
      draft.set('actionTaken', { id }),
      draft.isRequired({ name: 'dateOfAction', label: '' })
    );
    // The order matters, since both calls change the same draft: id 2 is stored as an action, then
    // id -1 is stored as null and the date is no longer needed.
    expect([needsDate(2), needsDate(-1)]).toEqual([true, false]);
  });
});

describe('the fields', () => {
  // An asterisk marks a required field.
  const names = (lookups: BehaviourAchievementLookups, kind: 'behaviour' | 'achievement' = 'behaviour') =>
    fieldsOf(kind, lookups, []).map(({ name, isRequired }) => name + (isRequired ? '*' : ''));

  it('are hidden and required by the lists of their own kind', () => {
    const lookups = {
      detentionmanagement_enabled: true,
      behaviour_hidden_fields_on_entry:
        'additionaltype bullyingtype activity action location actiondate actionemployee time'.split(' '),
      behaviour_require_fields: ['status', 'location_id'],
      achievement_require_fields: ['comments'],
    };
    // The location is required but also hidden, so it does not appear. The achievement below
    // ignores the behaviour lists: nothing is hidden, and its comment is required.
    expect(names(lookups)).toEqual(['primaryType*', 'date', 'status*', 'points*', 'selectedSession', 'comment']);
    expect(names(lookups, 'achievement')).toEqual([
      'primaryType*',
      'additionalTypes',
      'activity',
      'points*',
      'date',
      'comment*',
    ]);
  });

  it('offer no detention unless the school runs them and shows the field', () => {
    expect(names({})).not.toContain('selectedSession');
    expect(names({ detentionmanagement_enabled: true, behaviour_hidden_fields_on_entry: ['detention'] })).not.toContain(
      'selectedSession',
    );
  });

  it('offer only active types', () => {
    // The first entry has no active flag at all, and is left out like the one that is switched
    // off.
    const behaviour_types = [{ id: -1, description: 'Type' }, type(1), type(2, 1, { active: false })];
    expect(fieldsOf('behaviour', { behaviour_types }, [])[0].items).toEqual([type(1)]);
  });
});
