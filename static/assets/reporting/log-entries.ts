/*
 * Turns replies into the markup of the log's columns, without touching the page or sending
 * anything. Each column follows the same path: a failed reply gives an error notice, an empty list
 * gives a notice of its own, and the rest becomes dated entries.
 */
import { niceDate } from '../shared/dates.ts';
import { type Markup, markup } from '../shared/markup.ts';
import { type LowMoodHistory, type MessageHistory, isSuccess, listOf } from '../shared/replies.ts';

/** The columns of the conversation log, as the build and fresh replies both draw them. `user` is the word for the learner. */
export type Column<Reply> = (reply: Reply | null, user: string) => Markup;

const notice = (text: string) => markup`<p>${text}</p>`;
const FAILED = notice('An error occurred loading this data.');

const entry = (date: string, note: unknown, noteClass = 'note') =>
  markup`<div class="entry"><p class="date">${date}</p><p class="${noteClass}">${note}</p></div>`;

/**
 * Takes finished entries, so 'none found' appears only after a successful reply.
 */
const column = (entries: Markup[], none: string) => (entries.length ? markup`${entries}` : notice(none));

export const supportMessages: Column<MessageHistory> = (reply) => {
  if (!isSuccess(reply)) return FAILED;
  const entries = listOf(reply?.messages).map(({ created_at, notes }) => entry(niceDate(created_at, true), notes));
  return column(entries, 'No support messages found.');
};

export const checkIns: Column<MessageHistory> = (reply, user) => {
  if (!isSuccess(reply)) return FAILED;
  // A named teacher is added after the date. Without notes, a user word of 'Student' gives
  // 'Check-in request submitted by student'.
  const entries = listOf(reply?.check_ins).map(({ created_at, teacher_name, notes }) =>
    entry(
      niceDate(created_at, true) + (teacher_name ? ` by ${teacher_name}` : ''),
      notes || `Check-in request submitted by ${user.toLowerCase()}`,
    ),
  );
  return column(entries, 'No check-in requests found.');
};

export const lowMoods: Column<LowMoodHistory> = (reply, user) => {
  if (!isSuccess(reply)) return notice(`An error occurred loading the low mood log for this ${user.toLowerCase()}.`);
  const entries = listOf(reply?.moods).map(({ log_date, emotion, emotion_context, attributors }) => {
    // The context counts only beside an emotion; alone it is dropped for the fallback.
    const feeling = emotion ? listOf([emotion, emotion_context]).join(' > ') : 'Reason not specified';
    // Joining an empty list gives '', which brings in the fallback.
    const causes = listOf(attributors).join(', ') || 'Not specified';
    const note = markup`Mood: Feels Awful &gt; ${feeling}<br>Attributor(s): ${causes}`;
    // The class given replaces the default, so 'note' has to be repeated.
    return entry(niceDate(log_date, true), note, 'note moods');
  });
  return column(entries, 'No low moods found.');
};
