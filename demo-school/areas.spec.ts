/*
 * Checks the helpers that the areas share: records kept per school, the joining of tables and
 * replies, uploads in chunks, and the moods that alter a reply. The tests build fresh schools or
 * plain objects, so none depends on what another has left behind.
 */
import { describe, expect, it } from 'vitest';
import { joinParts, joinTables } from './answers/join.ts';
import { Attachments } from './attachments.ts';
import { createSchool } from './create-school.ts';
import { ownRecords } from './records.ts';
import { MARKUP, inMood } from './server/moods.ts';

describe('the areas of the demo school', () => {
  it('keep records for each school, the same whoever is asked first', () => {
    // The two makers differ in nothing but their seed, so a difference in their numbers must come
    // from the seed.
    const [clubs, forms] = ['clubs', 'forms'].map((seed) => ownRecords(seed, (_, random) => [random.next()]));
    const [one, other] = [createSchool(), createSchool()];
    // The first school is asked for forms before clubs, the second for clubs alone; equal clubs
    // show that the order of asking has no influence.
    expect(forms(one)).not.toEqual(clubs(one));
    expect(clubs(other)).toEqual(clubs(one));
    // The push lasts because a second call returns the same list, while the other school's list
    // keeps its single number.
    clubs(one).push(1);
    expect([clubs(one).length, clubs(other).length]).toEqual([2, 1]);
  });

  it('may not answer a method twice', () => {
    expect(() => joinTables([{ 'Quorvel.Clubs': 1 }, undefined, { 'Quorvel.Clubs': 2 }])).toThrow(/Quorvel.Clubs/);
  });

  it('add to a reply without losing what stands in it', () => {
    // Lists are appended, [1] and [2] giving [1, 2], objects are merged, and a plain value is
    // replaced by the later one, even 3 by 0.
    const parts = [{ school: { name: 'A', rooms: [1] }, count: 3 }, undefined, { school: { rooms: [2] }, count: 0 }];
    expect(joinParts(parts)).toEqual({ school: { name: 'A', rooms: [1, 2] }, count: 0 });
  });

  it('put an upload together from its chunks, under its own record alone', () => {
    const school = createSchool();
    const files = new Attachments('club_id');
    const named = { club_id: 7, ...files.create({ club_id: 7, filename: 'a.txt', content: btoa('Kit ') }, school) };
    // Both chunks end in "==" once encoded, so this fails if their texts are joined without
    // decoding.
    files.addChunk({ ...named, content: btoa('list') }, school);
    expect(atob(files.find(named, school).content)).toBe('Kit list');
    // The attachment exists, but under record 7, so naming record 8 must not reach it.
    expect(() => files.remove({ ...named, club_id: 8 }, school)).toThrow('no longer there');
    files.remove(named, school);
    // The owner was sent as the number 7 and is kept as text.
    expect(files.of('7', school)).toEqual([]);
  });
});

describe("the server's moods", () => {
  // Three equal clubs go in, so the gaps can take a different form at each place in the list: null
  // names, a null room, and missing keys.
  const club = { id: 'c', name: 'Chess', day: '2026-11-09', room: { name: 'Hall' } };
  const marked = { ...club, name: `Chess${MARKUP}`, room: { name: `Hall${MARKUP}` } };
  // These two values must come through both moods unchanged.
  const { id, day } = club;

  it.each([
    ['markup', [marked, marked, marked]],
    [
      'gaps',
      [
        { id, day, name: null, room: { name: null } },
        { id, day, name: null, room: null },
        { id, day },
      ],
    ],
    ['nothing', null],
  ] as const)('change a reply: %s', (mood, clubs) => {
    expect(inMood(mood, { clubs: [club, club, club] }, ['day'])).toEqual({ clubs });
  });
});
