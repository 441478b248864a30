import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { LearnerRecord } from '../services/learner-records';
import { StudentArrival } from './student-arrival';
import { Student } from './student/student';

export const studentPage: PagePart = {
  component: Student,
  resolve: [
    {
      token: 'singleStudentPrepService',
      deps: [StudentArrival, Transition],
      resolveFn: (arrival: StudentArrival, transition: Transition) => arrival.prepareStudent(transition),
    },
    {
      token: 'singleStudentPhotoPrepService',
      deps: [StudentArrival, 'singleStudentPrepService'],
      resolveFn: (arrival: StudentArrival, student: LearnerRecord | null) => arrival.prepareLogo(student),
    },
  ],
};
