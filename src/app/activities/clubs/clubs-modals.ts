import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const clubsModals = {
  'modal-club-details': {
    load: () => import('./details/b-club-details').then((file) => file.BClubDetails),
    size: 'wide',
  },
  'modal-club-sessions': {
    load: () => import('./editor/f-club-sessions').then((file) => file.FClubSessions),
    size: 'wide',
  },
  'modal-create-club': {
    load: () => import('./editor/f-manage-club').then((file) => file.FManageClub),
    bind: pick(),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof clubsModals> {}
}
