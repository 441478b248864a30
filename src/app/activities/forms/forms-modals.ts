import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const formsModals = {
  'modal-fill-form': { load: () => import('./fill/modal-fill-form').then((file) => file.ModalFillForm) },
  'modal-select-respondents': {
    load: () => import('./respondents/b-select-respondents').then((file) => file.BSelectRespondents),
    bind: pick(),
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-view-forms': { load: () => import('./answers/modal-view-forms').then((file) => file.ModalViewForms) },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof formsModals> {}
}
