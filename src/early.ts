import { loadStartLanguage } from './app/core/boot/language-loader';

// Runs before the client's own script, so that the texts travel beside it and not after it. The start tells a failure.
loadStartLanguage().catch(() => undefined);
