/*
 * Puts the exports of the four modules on window, where plain scripts can call them.
 */
import * as application from './kelmo/application.ts';
import * as requests from './kelmo/requests.ts';
import * as training from './kelmo/training.ts';
import * as windows from './kelmo/windows.ts';

export const names = { ...application, ...requests, ...training, ...windows };

Object.assign(window, names);
