import { ModalTable, ScopesOf, pick } from '../modal-catalogue';

export const homeworkModals = {
  'modal-add-homework': {
    awaits: 'fAddHomework',
    bind: pick('homework', 'selectedClass', 'register', 'buttonText', 'onRemove', 'onSubmit'),
    gradient: () => ({ from: '#4889ec', to: '#4ba8e7' }),
  },
  'modal-homework-detail': { awaits: 'bHomeworkDetail', bind: pick('remove', 'homework') },
  'modal-homework-learners': { awaits: 'modalHomeworkLearners' },
  'modal-show-homework': { awaits: 'tHomeworkPreview', bind: pick('homeworks') },
} satisfies ModalTable;

declare module '../modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof homeworkModals> {}
}
