import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const senModals = {
  'modal-add-strategy': { load: async () => (await import('./f-add-strategy')).FAddStrategy, bind: pick('learnerId') },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof senModals> {}
}
