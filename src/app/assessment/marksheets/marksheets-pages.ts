import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { forgetPicks } from '../../people/services/leave-learners';
import { StudentsService } from '../../people/services/students-service';
import { TeachersService } from '../../people/services/teachers-service';
import { pageLoad } from '../../screens/services/page-loads';
import { PrTeacherService } from '../../screens/services/pr-teacher-service';
import {
  TeacherListSheet,
  TeacherSearchSheet,
  teacherChoice,
} from '../../screens/shared/teacher-selector/teacher-choice';
import { onArrival } from '../on-arrival';
import { BMarksheets } from './b-marksheets/b-marksheets';
import { BMarksheetsLearnersInfo } from './cards/b-marksheets-learners-info';
import { MarksheetsTeacher } from './cards/marksheets-teacher';
import { CommentBankService } from './comment-banks/comment-bank-service';
import { FStudentMarksheets } from './f-student-marksheets/f-student-marksheets';
import { LMarksheet } from './l-marksheet/l-marksheet';
import { LMarksheets } from './lists/l-marksheets';
import { LMarksheetsLearners } from './lists/l-marksheets-learners';
import { LMarksheetsSelect } from './lists/l-marksheets-select';
import { MarksView, MarksheetData } from './marks/marksheet-records';
import { MarksheetService } from './marksheet-service';

const toList = ({ router }: Transition) => router.stateService.target('marksheets.selections');

/** The learner who was asked for is there no more. */
const toLearners = ({ router }: Transition, marksheetId: string) =>
  router.stateService.target('marksheets.learners', { marksheetId }, { reload: 'marksheets.learners' });

/** Its marks wait until another one, or another page, has opened. */
function leaveMarksheet(transition: Transition): void {
  const service = transition.injector().get<MarksheetService>(MarksheetService);
  onArrival(transition, 'leave', () => {
    if (transition.params()['marksheetId'] !== service.marksheetId) service.clearMarksheetData();
  });
}

/** A page that reads its marksheet afresh. A reply that another move has overtaken opens nothing. */
function marksheetPage(view: MarksView, views: PagePart['views']): PagePart {
  return {
    views,
    resolve: [
      pageLoad(
        'marksheet',
        ({ get, params }) => get(MarksheetService).getMarksheetDataWithFullNameFromDb(params['marksheetId']),
        { onFailure: 'stay' },
      ),
    ],
    onEnter: (transition) => {
      const { marksheetId, learnerId } = transition.params();
      const injector = transition.injector();
      const marksheet: MarksheetData | null = injector.get('marksheet');
      const service = injector.get<MarksheetService>(MarksheetService);
      const isOpen = service.marksheetId === marksheetId;
      // Marks that wait in it would be lost on the way to another page.
      if (!marksheet) return isOpen && service.isCanSendData ? false : toList(transition);
      if (learnerId !== undefined && !marksheet.learners.some(({ id }) => sameId(id, learnerId))) {
        return isOpen ? toLearners(transition, marksheetId) : toList(transition);
      }
      return onArrival(transition, 'enter', () => {
        service.open(marksheetId, marksheet, view);
        if (learnerId !== undefined) service.setActiveLearnerFromId(learnerId);
        if (view !== 'grid') return;
        // A picker may stand over the page.
        injector.get<StudentsService>(StudentsService).choices.page.picked = service.learners.items;
      });
    },
    onExit: leaveMarksheet,
  };
}

export const marksheetsPage: PagePart = { component: BMarksheets };

export const selectionsPage: PagePart = {
  views: { marksheetsLeft: { component: MarksheetsTeacher }, marksheetsRight: { component: LMarksheetsSelect } },
  resolve: [
    pageLoad(
      'marksheets',
      ({ get }) => {
        const teacher = get(PrTeacherService).currentTeacher ?? get(UserService).user!.data;
        return get(MarksheetService).getMarksheetsFromDb({ employee_id: teacher.id });
      },
      { otherwise: [] },
    ),
  ],
};

export const searchPage: PagePart = {
  views: { marksheetsLeft: { component: TeacherSearchSheet }, marksheetsRight: { component: TeacherListSheet } },
  resolve: [
    teacherChoice({ name: 'MARKSHEET.MARKSHEETS', state: 'marksheets.selections' }),
    pageLoad('teachers', ({ get }) => get(TeachersService).getEmployeesWithFullNameFromDb(), { onFailure: 'stay' }),
  ],
  onEnter: (transition) => {
    const teachers = transition.injector().get('teachers');
    if (!teachers) return toList(transition);
    Object.assign(transition.injector().get(TeachersService), { teachers, filteredTeachers: teachers });
    return undefined;
  },
};

export const learnersPage = marksheetPage('learner', {
  marksheetsLeft: { component: MarksheetsTeacher },
  marksheetsRight: { component: LMarksheetsLearners },
});

export const ratingPage = marksheetPage('learner', {
  marksheetsLeft: { component: BMarksheetsLearnersInfo },
  marksheetsRight: { component: LMarksheets },
  marksheetsBottom: { component: FStudentMarksheets },
});

export const gridPage: PagePart = {
  ...marksheetPage('grid', {
    marksheetsRight: { component: LMarksheet },
    marksheetsBottom: { component: FStudentMarksheets },
  }),
  onExit: (transition) => {
    const bank = transition.injector().get<CommentBankService>(CommentBankService);
    forgetPicks(transition);
    onArrival(transition, 'leave', () => bank.initValues(true));
    leaveMarksheet(transition);
  },
};
