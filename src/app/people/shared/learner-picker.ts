import { inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { ModalEntry } from '../../ui/modals/modal-catalogue';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { LearnerRecord } from '../services/learner-records';
import { PageMatch } from './people-additions';

/** What an opener of `modal-select-learners` may hand over. */
export interface LearnerPickerScope {
  /** The colours of its head. */
  gradient?: { from: string; to: string };
  /** Those who have left the school are picked, in `leaversService`. */
  isLeavers?: boolean;
  /** The picks stay for the opener when the picker has closed. */
  isSave?: boolean;
  /** The teacher whose learners of an event are changed. */
  employee_id?: string;
  /** Limits every search to these learners. */
  learnerIds?: string[];
  statusFilter?: boolean;
  /** Called whenever a learner is picked or unpicked. */
  onSelect?: () => void;
  /** A button `buttonText` that hands the picked learners over; it rests until a promise that this returns settles. */
  onSubmit?: (picked: { selectedStudents: LearnerRecord[] }) => unknown;
  buttonText?: string;
}

/** On these pages somebody is chosen alone, so there is nothing for several at once. */
export const ONE_AT_A_TIME: PageMatch = { first: ['childprotection'], second: ['childprotection'] };

/** On these pages the picker hands nobody over only by being closed. */
export const SOMEBODY_NEEDED: PageMatch = { first: ['homework'], second: ['homework'] };

/** The learner picker that a component stands in, looked up once when the component is made. */
export function injectLearnerPicker() {
  const languageService = inject(LanguageService);
  const entry: ModalEntry<LearnerPickerScope | undefined> | null =
    inject(ModalDefaultService).data.findLast(({ id }) => id === 'modal-select-learners') ?? null;
  return {
    entry,
    scope: entry?.scope ?? {},
    isOpenedAs: (titleKey: string) => entry?.title === languageService.translate(titleKey),
  };
}
