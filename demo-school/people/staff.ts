import type { Random } from '../random.ts';
import type { Employee, Gender, Group, Subject } from '../school.ts';
import { origins } from './names.ts';
import { idAt, type PersonMaker } from './person-maker.ts';

/** Lessons that a teacher gives in the two weeks, of fifty periods. */
const TEACHING_LOAD = 30;

/** What every class learns; `lessons` of the two weeks' fifty periods. */
export const subjectPlans: (Subject & { lessons: number; room: string })[] = [
  { id: '1', name: 'Science', short: 'Sc', lessons: 8, room: 'Lab' },
  { id: '2', name: 'Maths', short: 'Ma', lessons: 7, room: 'Room' },
  { id: '3', name: 'English', short: 'En', lessons: 7, room: 'Room' },
  { id: '4', name: 'History', short: 'Hi', lessons: 4, room: 'Room' },
  { id: '5', name: 'Geography', short: 'Gg', lessons: 4, room: 'Room' },
  { id: '6', name: 'French', short: 'Fr', lessons: 4, room: 'Room' },
  { id: '7', name: 'PE', short: 'Pe', lessons: 4, room: 'Sports hall' },
  { id: '8', name: 'Art', short: 'Ar', lessons: 3, room: 'Art studio' },
  { id: '9', name: 'Computing', short: 'Co', lessons: 3, room: 'IT suite' },
  { id: '10', name: 'Music', short: 'Mu', lessons: 2, room: 'Music room' },
  { id: '11', name: 'Religious studies', short: 'Rs', lessons: 2, room: 'Room' },
  { id: '12', name: 'Drama', short: 'Dr', lessons: 2, room: 'Drama studio' },
];

const office = ['Headteacher', 'Special needs coordinator', 'School office manager'];

/** The first teacher of a subject, where the demo's accounts or pictures know them by name. */
const known: Record<string, { forename: string; surname: string; gender: Gender; originId: string }> = {
  Science: { forename: 'Helen', surname: 'Marsh', gender: 'Female', originId: 'english' },
  Maths: { forename: 'Daniel', surname: 'Okoro', gender: 'Male', originId: 'west-african' },
  Geography: { forename: 'Priya', surname: 'Menon', gender: 'Female', originId: 'indian' },
  French: { forename: 'Lucia', surname: 'Rossi', gender: 'Female', originId: 'iberian' },
};

/** As many teachers as the lessons of `bands` classes need, each with a room of their own, and the office. */
export function createStaff(
  bands: number,
  random: Random,
  maker: PersonMaker,
): { employees: Employee[]; rooms: Group[] } {
  const employees: Employee[] = [];
  const rooms: Group[] = [];
  const roomNumbers = new Map<string, number>();

  const addRoom = (name: string, numbered: boolean): string => {
    const number = (roomNumbers.get(name) ?? 0) + 1;
    roomNumbers.set(name, number);
    rooms.push({ id: String(rooms.length + 1), name: numbered || number > 1 ? `${name} ${number}` : name });
    return rooms.at(-1)!.id;
  };
  const addEmployee = (job: string, subjectId: string | null, roomId: string, name?: (typeof known)[string]) => {
    const origin = name ? origins.find(({ id }) => id === name.originId)! : random.pick(origins);
    const gender = name?.gender ?? random.pick<Gender>(['Female', 'Female', 'Male']);
    const surname = name?.surname ?? random.pick(origin.surnames);
    const person = maker.make(idAt('employee', employees.length), 'adult', gender, origin, surname, name?.forename);
    employees.push({
      ...person,
      email: person.email.replace('mail.example', 'larkfield.example'),
      job,
      subjectId,
      roomId,
      shortName: `${person.forename[0]} ${person.surname}`,
      formId: null,
      headOfYearId: null,
      headOfHouseId: null,
    });
  };

  for (const { id, name, lessons, room } of subjectPlans) {
    const teachers = Math.ceil((lessons * bands) / TEACHING_LOAD);
    for (let count = 0; count < teachers; count++) {
      const roomId = addRoom(room, room === 'Room' || room === 'Lab');
      addEmployee(`${name} teacher`, id, roomId, count === 0 ? known[name] : undefined);
    }
  }
  office.forEach((job) => addEmployee(job, null, addRoom('Office', true)));
  ['Assembly hall', 'Library', 'Meeting room'].forEach((name) => addRoom(name, false));
  return { employees, rooms };
}
