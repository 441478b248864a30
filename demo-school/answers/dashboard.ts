/*
 * Turns the register of a lesson into an overview of the class, one row per learner. It calls the
 * register's own answer with the same parameters and session, so whatever that answer refuses is
 * refused here too, and then reshapes each learner. Attendance, effort and target are worked out
 * from the learner's position in the list, so they change if the register's order does.
 */
import { classIdsOf, findById } from '../school.ts';
import { lessonsNow } from '../timetable.ts';
import type { Area } from './answer.ts';
import { registers } from './registers.ts';

interface RegisterLearner {
  id: number;
  forename: string;
  surname: string;
  sen: string;
  pupil_premium: boolean;
  eal: boolean;
  achievement_count: number;
  behaviour_count: number;
}

/** What a teacher sees of a whole class at once. */
export const dashboard: Area = {
  answers: {
    'Quorvel.ClassDashboard': (params, school, session) => {
      const { learners } = registers.answers!['Quorvel.Register'](params, school, session) as {
        learners: RegisterLearner[];
      };
      return {
        learners: learners.map((learner, index) => {
          // Scatters the figures without chance: position 0 gives 99.5, position 1 gives 99.5 - 14
          // / 2 = 92.5, and position 3 gives 99.5 - 19 / 2 = 90. The remainder is at most 22, so
          // nothing falls below 88.5, and only remainders from 20 upwards get the coloured
          // background.
          const attendance = 99.5 - ((index * 37) % 23) / 2;
          return {
            id: learner.id,
            surname: learner.surname,
            forename: learner.forename,
            form_group: findById(school.forms, findById(school.learners, learner.id)!.formId)!.name,
            pp: learner.pupil_premium,
            eal: learner.eal,
            sen_code: learner.sen === '-' ? '' : learner.sen,
            achievement_count: [{ result: learner.achievement_count }],
            behaviour_count: [{ result: learner.behaviour_count }],
            attendance: [{ result: `${attendance}%`, css: attendance < 90 ? 'background: #ffedc9' : '' }],
            assessment_areas: [
              { label: 'Effort', result: 'ABCA'[index % 4], css: '' },
              { label: 'Target', result: 4 + (index % 6), css: '' },
            ],
          };
        }),
      };
    },
  },
  files: (school) => {
    // The first employee must have a lesson going on at the school's present time, or building the
    // list of files fails here.
    const register_id = lessonsNow(classIdsOf(school.employees[0], school), school).current!.registerId;
    return [{ method: 'Quorvel.ClassDashboard', params: { register_id } }];
  },
};
