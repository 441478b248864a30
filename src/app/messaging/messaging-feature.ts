import { Feature } from '../core/feature';
import { calloutsFeature } from './callouts/callouts-feature';
import { communicatorFeature } from './communicator/communicator-feature';
import { documentMessagingFeature } from './document-messaging/document-messaging-feature';
import { documentsFeature } from './documents/documents-feature';
import { noticeboardFeature } from './noticeboard/noticeboard-feature';
import { pushFeature } from './push/push-feature';

/** Messages, noticeboard, callouts and documents. */
export const messagingFeatures: Feature[] = [
  communicatorFeature,
  documentMessagingFeature,
  documentsFeature,
  calloutsFeature,
  noticeboardFeature,
  pushFeature,
  { modals: () => import('./messaging-modals').then((file) => file.messagingModals) },
];
