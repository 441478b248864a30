import type { names as avatar } from './assets/avatar.ts';
import type { names as common } from './assets/common.ts';
import type { names as kelmo } from './assets/kelmo.ts';
import type { names as pageServices } from './assets/page-services.ts';
import type { names as reporting } from './assets/reporting.ts';
import type { WeekPicker } from './assets/reporting/periods.ts';
import type { Term } from './assets/shared/replies.ts';

/** What the five scripts put on `window`, for each other and for the service's pages. */
type ScriptNames = typeof common & typeof reporting & typeof kelmo & typeof pageServices & typeof avatar;

/** What a page may define for the scripts. */
interface PageNames {
  termList: Term[];
  analyticsWeekDate: WeekPicker;
  previousWeekDate: WeekPicker;
  onWellbeingGraphLoaded(): void;
  onAjaxRequestsComplete(): void;

  getFilter(): string;
  getPeriod(): string;
  getTerm(): string;
  updateDashboardStats(): void;
  updateMoodGraph(): void;
  updateEmotionGraph(): void;
  updateWellbeingGraph(): void;
  updateMoodFactors(): void;
  changeEngagementPeriod(period: string): void;

  concernObject: { init(learner: { name: string; class: string; id: number; upn: string; mis_id: string }): void };

  currentDemoArea: string;
  showDemoJourney(module: string): void;
  endDemoJourney(): void;

  itemInInventory(kind: string, key: string, code: string): boolean;
  /** After a failure it does not call `done`, but says so and enables "yes" again. */
  purchaseItem(kind: string, key: string, code: string, done: () => void): void;

  /** The phone shell's browser. */
  webkit: { messageHandlers?: { inAppBrowser?: { postMessage(json: string): void } } };
}

declare global {
  interface Window extends ScriptNames, Partial<PageNames> {}

  // The service writes these into the first script of each page.
  const SERVICE_SITE_URL: string;
  const SERVICE_API_URL: string;
  const SERVICE_KELMO_URL: string;
  const FRONTEND_USER: string;
  const STUDENT_ID: number;
  const IS_TRAINING: boolean;
}
