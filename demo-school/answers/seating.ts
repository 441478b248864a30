/*
 * Shows who sits where in a class or a tutor's form, and stores the plans that staff save. A
 * register id is turned into a group by asking the registers for their own reply, while a class id
 * leads to the group directly. The group's id is the key for saved plans, so all registers of one
 * class share one plan. Where nothing has been saved, a plan is laid out from the list of
 * learners.
 */
import { ownRecords } from '../records.ts';
import { classIdsOf, findById, type Learner, type School } from '../school.ts';
import type { Session } from '../sessions.ts';
import { lessonsNow } from '../timetable.ts';
import { textOf, type Area, type Params } from './answer.ts';
import { registers } from './registers.ts';

interface Placement {
  x: number;
  y: number;
  angle: number;
}

interface Plan {
  width: number;
  height: number;
  blackboard?: Placement | null;
  tables: (Placement & Record<string, unknown>)[];
}

/** A class in the room of whoever teaches it. */
interface SeatedGroup {
  /**
   * Either the id of a class or the word form with the form's name, and the key under which a plan
   * is saved.
   */
  id: string;
  name: string;
  room: string;
  learners: Learner[];
}

/** What has been saved since the school was opened, by class. */
const saved = ownRecords('seating', () => new Map<string, Plan>());

/** Who sits where in each classroom. */
export const seating: Area = {
  answers: {
    'Quorvel.SeatingPlan': ({ register_id }, school, session) =>
      planReply(groupOfRegister(register_id, school, session), school),
    'Quorvel.SeatingPlanById': ({ room_id }, school) => planReply(groupOfClass(textOf(room_id), school), school),
    'Quorvel.SeatingPlans': ({ learner_id }, school) => ({
      seating_plans: classIdsOf(findById(school.learners, learner_id), school).map((id) => {
        const { name, room } = groupOfClass(id, school);
        const { subjectId, teacherId } = findById(school.classes, id)!;
        return {
          group: name,
          subject: findById(school.subjects, subjectId)!.name,
          teacher: findById(school.employees, teacherId)!.shortName,
          room,
          room_id: Number(id),
        };
      }),
    }),
    'Quorvel.SeatingPlanUpdate': ({ register_id, ...plan }, school, session) => {
      // Everything sent apart from the register id is stored as the plan, and it replaces the
      // earlier one whole.
      saved(school).set(groupOfRegister(register_id, school, session).id, plan as unknown as Plan);
      return {};
    },
  },
  files: (school) => {
    const { registerId, classId } = lessonsNow(classIdsOf(school.employees[0], school), school).current!;
    return [
      { method: 'Quorvel.SeatingPlan', params: { register_id: registerId } },
      { method: 'Quorvel.SeatingPlans', params: { learner_id: findById(school.classes, classId)!.learnerIds[0] } },
      { method: 'Quorvel.SeatingPlanUpdate', params: { register_id: registerId, width: 9, height: 7, tables: [] } },
    ];
  },
};

function groupOfRegister(register_id: unknown, school: School, session: Session): SeatedGroup {
  // Uses the same answer that clients get, so an unknown register is refused here in the same way.
  const register = registers.answers!['Quorvel.Register']({ register_id } as Params, school, session) as {
    name: string;
    teaching_group?: { id: number };
    learners: { id: number }[];
  };
  // Only lessons carry a teaching group. What follows is for the tutor's sessions.
  if (register.teaching_group) return groupOfClass(textOf(register.teaching_group.id), school);
  const learners = register.learners.map(({ id }) => findById(school.learners, id)!);
  // The name of a session is the form's name, a comma and the time of day. Cutting at the comma
  // gives morning and afternoon the same id, and so the same plan.
  const [name] = register.name.split(',');
  return { id: `form ${name}`, name, room: 'Form room', learners };
}

function groupOfClass(id: string, school: School): SeatedGroup {
  const { name, learnerIds, teacherId } = findById(school.classes, id)!;
  const learners = learnerIds.map((learnerId) => findById(school.learners, learnerId)!);
  // The room comes from the teacher of the class and not from the timetable, so moving a single
  // lesson does not change it here.
  const room = findById(school.rooms, findById(school.employees, teacherId)!.roomId)!.name;
  return { id, name, room, learners: learners.sort((one, other) => one.surname.localeCompare(other.surname)) };
}

function planReply(group: SeatedGroup, school: School): object {
  // A saved plan is used as it is, even with no tables in it; the layout is computed only when
  // none was saved.
  const plan = saved(school).get(group.id) ?? rowsOfTables(group.learners);
  return {
    group: { name: group.name },
    room: { ...plan, long_name: group.room, learners: group.learners.map(learnerEntry) },
  };
}

/** Double tables in rows before the board; who joined the class last has no seat yet. */
function rowsOfTables(learners: Learner[]): Plan {
  // The last two of the list go without a seat. Of 7 learners 5 are seated, at 3 tables, and the
  // third table has only a left place. With two learners or fewer there are no tables.
  const seated = learners.slice(0, -2);
  // Four tables make a row, 2 apart across and 1.4 apart in depth. Index 5 is the second table of
  // the second row, at x 2.8 and y 2.8.
  const tables = Array.from({ length: Math.ceil(seated.length / 2) }, (_, index) => ({
    x: 0.8 + (index % 4) * 2,
    y: 1.4 + Math.floor(index / 4) * 1.4,
    angle: 180,
    type: 'table2',
    left: Number(seated[2 * index].id),
    ...(seated[2 * index + 1] && { right: Number(seated[2 * index + 1].id) }),
  }));
  return { width: 9, height: 7.5, blackboard: { x: 3.25, y: 0, angle: 0 }, tables };
}

/**
 * Uses the same remainders as the registers for sen, medical_condition and pupil_premium, so both
 * views agree as long as they list the learners in the same order. The reading result is empty at
 * positions 5, 16 and so on, and otherwise lies between 90 and 120.
 */
function learnerEntry({ id, homeLanguage }: Learner, index: number): object {
  return {
    id,
    sen: index % 7 === 1 ? 'K' : '',
    gifted_talented: index % 8 === 0,
    medical_condition: index % 9 === 3,
    pupil_premium: index % 5 === 2,
    eal: homeLanguage !== 'English',
    assessment: [
      { label: 'Effort', result: 'ABCA'[index % 4] },
      { label: 'Target', result: String(4 + (index % 6)) },
      { label: 'Reading', result: index % 11 === 5 ? '' : String(90 + ((index * 7) % 31)) },
    ],
  };
}
