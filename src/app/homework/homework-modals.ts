import { ModalTable, ScopesOf, pick } from '../ui/modals/modal-catalogue';
import { headerGradientColors } from './homework-colors';

export const homeworkModals = {
  'modal-add-homework': {
    load: () => import('./form/f-add-homework').then((file) => file.FAddHomework),
    bind: pick('homework', 'selectedClass', 'register', 'buttonText', 'onRemove', 'onSubmit'),
    gradient: () => headerGradientColors,
    size: 'wide',
  },
  'modal-add-own-homework': {
    load: () => import('./store/add-homework-form').then((file) => file.AddHomeworkForm),
    bind: pick(),
    gradient: () => headerGradientColors,
    size: 'wide',
  },
  'modal-homework-detail': {
    load: () => import('./details/b-homework-detail').then((file) => file.BHomeworkDetail),
    bind: pick('remove', 'homework'),
  },
  'modal-homework-learners': {
    load: () => import('./tables/t-homework-learners').then((file) => file.THomeworkLearners),
    bind: pick('learners', 'homeworkId', 'homeworkSource', 'isReading'),
    size: 'wide',
  },
  'modal-learner-homework-details': {
    load: () => import('./store/learner-homework-details').then((file) => file.LearnerHomeworkDetails),
    bind: pick('homework'),
  },
  'modal-show-homework': {
    load: () => import('./tables/t-homework-preview').then((file) => file.THomeworkPreview),
    bind: pick('homeworks'),
  },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof homeworkModals> {}
}
