import { ModalTable } from '../ui/modals/modal-catalogue';
import { calloutsModals } from './callouts/callouts-modals';
import { communicatorModals } from './communicator/communicator-modals';
import { documentMessagingModals } from './document-messaging/document-messaging-modals';
import { documentsModals } from './documents/documents-modals';
import { noticeboardModals } from './noticeboard/noticeboard-modals';
import { pushModals } from './push/push-modals';

/** The tables of the room's features, fetched as one file. */
export const messagingModals: ModalTable = {
  ...calloutsModals,
  ...communicatorModals,
  ...documentMessagingModals,
  ...documentsModals,
  ...noticeboardModals,
  ...pushModals,
};
