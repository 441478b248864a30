/*
 * Gathers the page services into one object, puts them on window for plain scripts, and starts the
 * page. The globals are assigned first, so they exist by the time set-up runs.
 */
import * as bell from './page-services/bell.ts';
import * as boxes from './page-services/boxes.ts';
import * as checkIns from './page-services/check-ins.ts';
import { wysiwygify } from './page-services/editor.ts';
import * as help from './page-services/help.ts';
import * as messages from './page-services/messages.ts';
import * as moodPictures from './page-services/mood-pictures.ts';
import * as navigation from './page-services/navigation.ts';
import * as rating from './page-services/rating.ts';
import { setUpPage } from './page-services/set-up.ts';
import * as tables from './page-services/tables.ts';
import * as tooltips from './page-services/tooltips.ts';
import { toggleCookie } from './shared/cookies.ts';
import { niceDate } from './shared/dates.ts';
import { whenReady } from './shared/dom.ts';

export const names = {
  ...bell,
  ...boxes,
  ...checkIns,
  ...help,
  ...messages,
  ...moodPictures,
  ...navigation,
  ...rating,
  ...tables,
  ...tooltips,
  niceDate,
  toggleCookie,
  wysiwygify,
};

Object.assign(window, names);
whenReady(setUpPage);
// This doesn't wait for the document to be ready; it sends a request only if exactly one bell is
// in the page by now.
bell.updateNotifications();
