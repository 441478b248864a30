import { bootstrapApplication } from '@angular/platform-browser';
import { App } from './app/app';
import { appConfig } from './app/app.config';
import { startWhenReady } from './app/core/boot/start-app';
import { languagePayload } from './app/core/i18n/language-payload';
import { fallbackLanguage } from './app/core/i18n/languages';

startWhenReady(async () => {
  const { lang } = languagePayload();
  // The first page may show days and months, and does not draw them again when their names come.
  if (lang !== fallbackLanguage.code) await (await import('./app/ui/dates/date-languages')).useDateLanguage(lang);
  return bootstrapApplication(App, appConfig);
});
