import { bootstrapApplication } from '@angular/platform-browser';
import { App } from './app/app';
import { appConfig } from './app/app.config';
import { startWhenReady } from './app/core/boot/start-app';

startWhenReady(() => bootstrapApplication(App, appConfig));
