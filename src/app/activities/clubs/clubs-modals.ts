import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const clubsModals: ModalTable = {
  'modal-club-details': { awaits: 'bClubDetails' },
  'modal-club-sessions': { awaits: 'fClubSessions' },
  'modal-create-club': { awaits: 'fManageClub', bind: pick() },
};
