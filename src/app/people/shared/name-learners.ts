import { LanguageService } from '../../core/i18n/language-service';
import { joinName } from '../../core/utilities/join-name';

/** More are only counted. */
const NAMED = 8;

export interface Nameable {
  forename?: string | null;
  surname?: string | null;
  fullName?: string;
}

/** Whom a dialog or a message is about: each by name, or how many they are. */
export function nameLearners(
  learners: readonly Nameable[],
  languageService: LanguageService,
  countAll = (LENGTH: number) => languageService.translate('EVENT.LEARNERS_LENGTH', { LENGTH }),
): string {
  if (learners.length > NAMED) return countAll(learners.length);
  return learners.map((learner) => joinName(learner) || learner.fullName).join(', ');
}
