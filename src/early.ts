import { askForSchool } from './app/core/boot/early-school';
import { loadStartLanguage } from './app/core/boot/language-loader';

// Runs before the client's own script, so that what the first page needs travels beside it and not after it. The start
// tells a failure of the language file.
loadStartLanguage().catch(() => undefined);
askForSchool();
