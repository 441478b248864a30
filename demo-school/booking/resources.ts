/*
 * Makes the list of what can be booked and the categories it is sorted into, once for each school.
 * Categories and resources are built separately and meet through ids that both derive from a
 * grouping's place in `groupings`, so reordering that table changes the ids on both sides
 * together.
 */
import { ownRecords } from '../records.ts';

export type Category = { id: string; description: string; type: 'Manual' | 'Automatic' };

export interface Resource {
  id: string;
  description: string;
  information: string;
  source: 'Quorvel' | 'SIMS';
  is_room: boolean;
  owner_id: string | null;
  /**
   * May be empty, or hold several: "Camera kit" matches the third and fourth patterns and gets "3"
   * and "4".
   */
  categoryIds: string[];
}

/** Each category's name, its kind, and the names of its first members. */
const groupings: [string, Category['type'], RegExp][] = [
  ['Halls and meeting rooms', 'Automatic', /hall|Library|Meeting/i],
  ['Science labs', 'Automatic', /Lab\b/i],
  ['Equipment', 'Manual', /trolley|kit/],
  ['Trips', 'Manual', /Minibus|kit/],
];

/**
 * The order sets the ids, from "1001" up, so a new thing belongs at the end if the others are to
 * keep theirs.
 */
const things = ['Laptop trolley', 'Minibus', 'Camera kit'];

/**
 * The keys must equal the resource's name exactly. Having a text here also gives the resource an
 * owner, the last employee in the list.
 */
const descriptions: Record<string, string> = {
  'Assembly hall': 'Seats 320. Ask the site team a day ahead if you need the stage lights.',
  Library: 'Room for one class. Sixth-formers study at the far end.',
  'Laptop trolley': '30 laptops. Please plug them in when you bring it back.',
  Minibus: '16 seats. The keys are in the school office.',
};

export const categoriesOf = ownRecords('resource categories', () =>
  groupings.map(([description, type], index): Category => ({ id: String(index + 1), description, type })),
);

/** The rooms that everybody shares come first, then the things, then the classrooms. Offices can't be booked. */
export const resourcesOf = ownRecords('resources', ({ rooms, employees }): Resource[] => {
  const resource = (id: string, description: string, is_room: boolean): Resource => ({
    id,
    description,
    information: descriptions[description] ?? '',
    source: is_room ? 'SIMS' : 'Quorvel',
    is_room,
    owner_id: description in descriptions ? employees.at(-1)!.id : null,
    categoryIds: groupings.flatMap(([, , names], index) => (names.test(description) ? [String(index + 1)] : [])),
  });
  const all = rooms.filter(({ name }) => !name.startsWith('Office')).map(({ id, name }) => resource(id, name, true));
  // A room is shared when it is no employee's own room; the same test, turned round, picks the
  // classrooms below.
  const isShared = ({ id }: Resource) => !employees.some(({ roomId }) => roomId === id);
  return [
    ...all.filter(isShared),
    ...things.map((name, index) => resource(String(1001 + index), name, false)),
    ...all.filter((room) => !isShared(room)),
  ];
});
