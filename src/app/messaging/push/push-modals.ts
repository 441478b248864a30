import type { DialogData } from '../../ui/modals/f-default-dialog/f-default-dialog';
import { ModalEntry, ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';

export const pushModals = {
  'modal-new-message': {
    load: () => import('../../ui/modals/f-default-dialog/f-default-dialog').then((file) => file.FDefaultDialog),
    bind: ({ scope }: ModalEntry<DialogData>) => ({ data: scope }),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof pushModals> {}
}
