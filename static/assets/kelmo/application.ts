import { DEFAULT_VALUES } from './default-values.ts';

export const WHO5_SURVEY_ID = 30;

/** What all of the service's pages share. */
export const reportApp = {
  urls: {
    api: `${SERVICE_SITE_URL}api/`,
    app: `${SERVICE_SITE_URL}app/`,
    site: '/',
    shared: `${SERVICE_KELMO_URL}shared/`,
    fileUpload: `${SERVICE_KELMO_URL}app/uploads/`,
    googleCalendar: `${SERVICE_KELMO_URL}app/sync/`,
    articleImages: `${SERVICE_KELMO_URL}api/admin/assets/img/articles/`,
    articleAudio: `${SERVICE_KELMO_URL}api/admin/assets/audio/articles/`,
    articlePDFs: `${SERVICE_KELMO_URL}api/admin/assets/pdf/articles/`,
    emotionIcons: `${SERVICE_KELMO_URL}shared/images/emotions/`,
    courseImages: `${SERVICE_KELMO_URL}api/admin/assets/img/courses/`,
  },
  goals: [] as unknown[],
  ideas: [] as unknown[],
  views: [] as unknown[],
  templates: [] as unknown[],
  goalCategories: [] as unknown[],
  lifeValues: [] as unknown[],
  moods: [] as unknown[],
  currentCategory: '',
  explainVideoEnabled: true,
  goalsEnabled: true,
  ideasEnabled: true,
  journalEnabled: true,
  tarvidEnabled: true,
  articleRatingEnabled: true,
  lifeValuesEnabled: false,
  goalHelperEnabled: false,
  showHelperOnLoad: false,
  moodSubmitted: false,
  supportActive: false,
  defaultValues: [...DEFAULT_VALUES] as string[],
  goalsCount: 0,
  firstURL: '',
  currentArticleId: null as number | null,
  youtubeArticlePlayers: [] as unknown[],
  /** The points that the learner can spend on the avatar. */
  tarvid: 0,
  /** The codes of owned items, by kind and key. */
  inventory: { avatar: {} } as Record<string, Record<string, string[]>>,
  interface: 'secondary' as 'primary' | 'secondary',
  pointsForCorrectCourseQuestion: 0,
};

export function addItemToInventory(kind: string, key: string, code: string): void {
  const codes = ((reportApp.inventory[kind] ??= {})[key] ??= []);
  if (!codes.includes(code)) codes.push(code);
}

export function isTestSchool(): boolean {
  return location.href.includes('/schools/testschool/');
}

/** The video player's script calls this once it has loaded; a page that plays videos puts its own in its place. */
export function onYouTubeIframeAPIReady(): void {}
