import { LanguageService } from '../../core/i18n/language-service';
import { joinName } from '../../core/utilities/join-name';

/** More are only counted. */
const NAMED = 8;

/** Whom a dialog or a message is about: each by name, or how many they are. */
export function nameLearners(
  learners: readonly { forename?: string | null; surname?: string | null; fullName?: string }[],
  languageService: LanguageService,
): string {
  const { length: LENGTH } = learners;
  if (LENGTH > NAMED) return languageService.translate('EVENT.LEARNERS_LENGTH', { LENGTH });
  return learners.map((learner) => joinName(learner) || learner.fullName).join(', ');
}
