import { Opened } from '../../../core/flow/opened';
import { Id } from '../marks/marksheet-records';
import { StoredComment } from './comment-bank-service';

export interface TickedComment {
  comment: string;
  is_selected: boolean;
}

/** Takes out of a text what was unticked, though never from within a comment that stays, and adds what was ticked. */
export function applyComments(text: string, comments: TickedComment[]): string {
  const textsOf = (isTicked: boolean) =>
    comments.filter(({ comment, is_selected }) => comment && is_selected === isTicked).map(({ comment }) => comment);
  const ticked = textsOf(true);
  const unticked = textsOf(false).filter((comment) => text.includes(comment));
  let result = text;
  // The longest first, or a shorter one would tear it apart.
  for (const comment of unticked.sort((a, b) => b.length - a.length)) {
    const isWithin = (at: number, other: string) =>
      placesOf(other, result).some((start) => start <= at && at + comment.length <= start + other.length);
    const place = placesOf(comment, result).find((at) => !ticked.some((other) => isWithin(at, other)));
    if (place !== undefined) result = result.slice(0, place) + result.slice(place + comment.length);
  }
  return ticked.reduce((sum, comment) => (sum.includes(comment) ? sum : `${sum} ${comment}`), result);
}

function placesOf(part: string, text: string): number[] {
  const places: number[] = [];
  for (let at = text.indexOf(part); at >= 0; at = text.indexOf(part, at + 1)) places.push(at);
  return places;
}

/** A comment in the editor. */
export interface CommentEntry {
  id?: Id;
  comment: string;
  /** The text that the school has. */
  stored?: string | null;
  /** Edited since it was shown or saved. */
  changed?: boolean;
  /** The text with which the school has taken this new one, and will list it with an id. */
  added?: string;
  /** The stored text that stood there before it was edited. */
  opened?: Opened<Pick<StoredComment, 'comment'>>;
}

/** The school has never taken it. */
export const isNew = ({ id, added }: CommentEntry) => id === undefined && added === undefined;

/** The school's list after a reload, with the texts and new entries that are not saved yet. */
export function mergeEntries(stored: StoredComment[], entries: CommentEntry[]): CommentEntry[] {
  const listed: CommentEntry[] = stored.map(({ id, comment }) => {
    const isNew = (other: CommentEntry) => other.id === undefined && !!comment && other.added === comment;
    const entry = entries.find((other) => other.id === id) ?? entries.find(isNew) ?? { comment: '' };
    // Whoever saves a new one types on.
    if (!entry.changed || entry.id === undefined) entry.opened = new Opened({ comment });
    if (!entry.changed) entry.comment = comment ?? '';
    return Object.assign(entry, { id, stored: comment });
  });
  const unsaved = entries.filter((entry) => !listed.includes(entry) && (entry.changed || isNew(entry)));
  // What a colleague has deleted while it was edited here is a new one.
  const gone = { id: undefined, stored: undefined, added: undefined, opened: undefined };
  for (const entry of unsaved) if (entry.id !== undefined) Object.assign(entry, gone);
  return [...listed, ...unsaved];
}
