import { BankComment } from '../shared/l-profiles-comment-bank/l-profiles-comment-bank';
import { LearnerRecord } from '../services/learner-records';

type Id = string | number;

export interface ProfileGroup {
  id: Id;
  name: string;
}

/** A round of comments, with the groups of learners that get them. */
export interface ProfileSession {
  id: Id;
  name: string;
  status: string;
  groups: ProfileGroup[];
}

export interface ProfileLearner extends LearnerRecord {
  yearGroup?: string;
  formGroup?: string;
  communityGroup?: string;
}

export interface ProfileSection {
  id: Id;
  name: string;
  comment_text: string;
  /** Sentences to choose from; names in angle brackets stand for the learner's values. */
  comment_bank: BankComment[];
  /** What is written there as the school has it. */
  old_value?: string;
  is_change?: boolean;
  /** Where the next sentence goes. */
  lastCaretPosition?: number;
}

export interface ProfileArea {
  id: Id;
  name: string;
  sections: ProfileSection[];
}

/** What is written on one learner in one session. */
export interface ProfileEntry {
  areas: ProfileArea[];
  /** The learner's values by the names that stand for them. */
  variables: Record<string, string>;
  /** Without it the texts are put together from the bank alone. */
  allow_inline_editing?: boolean;
  /** The most words in one section. */
  word_limit?: number | null;
}

export interface ProfileEntryWrite {
  session_id: Id;
  group_id: Id;
  learner_id: Id;
  areas: { area_id: Id; sections: { section_id: Id; comment_text: string; comment_bank_ids: Id[] }[] }[];
}

export const sectionsOf = (entry: ProfileEntry | null | undefined): ProfileSection[] =>
  entry?.areas.flatMap(({ sections }) => sections ?? []) ?? [];

export const hasChangedSection = (entry: ProfileEntry | null | undefined): boolean =>
  sectionsOf(entry).some(({ is_change }) => is_change);
