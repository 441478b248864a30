import { CommunicatorMessage, SentRecipient } from '../../services/message-records';

/** How far a sent message has come: an icon, and the key of what it means. */
export interface DeliveryState {
  icon: string;
  hint: string;
}

const QUEUED = { icon: 'time', hint: 'COMMUNICATOR.QUEUED' };
const FAILED = { icon: 'warning', hint: 'COMMUNICATOR.NOT_DELIVERED' };
const PARTLY_FAILED = { icon: 'warning', hint: 'COMMUNICATOR.NOT_DELIVERED_TO_ALL' };
const DELIVERED = { icon: 'check', hint: 'COMMUNICATOR.HAS_NOT_READ' };
const PARTLY_READ = { icon: 'separated-eye', hint: 'COMMUNICATOR.READ_BY_SOME' };
const READ = { icon: 'eyes', hint: 'COMMUNICATOR.HAS_READ' };

export function stateOfMessage({ status, failures, views, recipients }: CommunicatorMessage): DeliveryState {
  if (status === 'queued') return QUEUED;
  if (failures && Number(failures) !== 0) return PARTLY_FAILED;
  if (!views) return DELIVERED;
  return views < (recipients?.length ?? 0) ? PARTLY_READ : READ;
}

export function stateOfRecipient({ successful, read }: SentRecipient): DeliveryState | null {
  if (successful) return read ? READ : DELIVERED;
  return read ? null : FAILED;
}
