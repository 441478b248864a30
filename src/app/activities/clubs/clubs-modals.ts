import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const clubsModals = {
  'modal-club-details': { awaits: 'bClubDetails' },
  'modal-club-sessions': { awaits: 'fClubSessions' },
  'modal-create-club': { awaits: 'fManageClub', bind: pick() },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof clubsModals> {}
}
