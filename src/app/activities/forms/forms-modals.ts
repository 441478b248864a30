import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const formsModals = {
  'modal-fill-form': { awaits: 'modalFillForm' },
  'modal-select-respondents': {
    awaits: 'bSelectRespondents',
    bind: pick('status'),
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-view-forms': { awaits: 'modalViewForms' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof formsModals> {}
}
