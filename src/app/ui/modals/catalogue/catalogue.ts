import { ModalTable } from '../modal-catalogue';
import { activitiesModals } from './activities-modals';
import { assessmentModals } from './assessment-modals';
import { behaviourModals } from './behaviour-modals';
import { bookingModals } from './booking-modals';
import { filesModals } from './files-modals';
import { homeworkModals } from './homework-modals';
import { messagingModals } from './messaging-modals';
import { parentseveningModals } from './parentsevening-modals';
import { recordsModals } from './records-modals';
import { schooldayModals } from './schoolday-modals';

/** The dialogs of rooms that do not list theirs themselves yet; a room that does takes its file over. */
export const catalogue: ModalTable = {
  ...activitiesModals,
  ...assessmentModals,
  ...behaviourModals,
  ...bookingModals,
  ...filesModals,
  ...homeworkModals,
  ...messagingModals,
  ...parentseveningModals,
  ...recordsModals,
  ...schooldayModals,
};
