import { ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';

export const senModals = {
  'modal-add-strategy': { awaits: 'fAddStrategy' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof senModals> {}
}
