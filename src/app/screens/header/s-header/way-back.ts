import { PageData } from '../../../core/routing/page-state';

export interface WayBack {
  state: string;
  params?: Record<string, unknown>;
}

/** Where the close button leads from a page; `learnerId` is that of the learner whose pages are open. */
export function wayBack(name: string, page: PageData, params: Record<string, unknown>, learnerId?: string): WayBack {
  const state = page.parentState ?? 'home';
  if (name.startsWith('student.')) return { state, params: { studentId: learnerId } };
  if (name === 'communicator.send') return { state: 'communicator.mailbox' };
  if (name === 'data-collection.submission') return { state: 'data-collection.manage' };
  if (name === 'marksheets.rating') return { state, params: { marksheetId: params['marksheetId'] } };
  return { state, params: page.parentStateParams };
}
