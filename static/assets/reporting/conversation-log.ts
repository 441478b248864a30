/*
 * Fills the conversation log's columns from two requests, which take the same filters as the
 * wellbeing chart. Each loader shows a loading text, then passes the reply to its columns' drawing
 * functions.
 */
import { byId } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';
import { getWellbeingDataAPIParams } from './analytics.ts';
import { type Column, checkIns, lowMoods, supportMessages } from './log-entries.ts';

/** Makes the function that fills columns, by their ids, from one request; only the last request's reply counts. */
function loader<Reply>(path: string, columns: Record<string, Column<Reply>>): () => void {
  // Each loader has its own count, so loading low moods doesn't discard a pending reply with
  // messages.
  let lastRequest = 0;
  return () => {
    const request = ++lastRequest;
    for (const id of Object.keys(columns)) fill(byId(id), markup`<p><em>Loading...</em></p>`);
    const show = (reply: Reply | null) => {
      if (request !== lastRequest) return;
      for (const [id, column] of Object.entries(columns)) fill(byId(id), column(reply, FRONTEND_USER));
    };
    window.authenticatedAPIRequest(path + STUDENT_ID, show, 'get', getWellbeingDataAPIParams());
  };
}

/**
 * One reply feeds both columns.
 */
export const loadSupportMessageHistory: () => void = loader('users/messagehistory/', {
  'support-message-log': supportMessages,
  'check-in-request-log': checkIns,
});

export const loadLowMoodHistory: () => void = loader('users/lowmoodhistory/', { 'low-mood-log': lowMoods });
