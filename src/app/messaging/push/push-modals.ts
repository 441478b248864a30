import { ModalEntry, ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';
import type { DialogData } from './f-default-dialog';

export const pushModals = {
  'modal-new-message': {
    load: () => import('./f-default-dialog').then((file) => file.FDefaultDialog),
    bind: ({ scope }: ModalEntry<DialogData>) => ({ data: scope }),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof pushModals> {}
}
