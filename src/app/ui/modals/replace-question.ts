import { inject } from '@angular/core';
import { HELD_BACK } from '../../core/faults/faults';
import { Clash } from '../../core/flow/opened';
import { LanguageService } from '../../core/i18n/language-service';
import { showDateText } from '../dates/date-text';
import { ModalDefaultService } from './modal-default-service';

/** What a clash is about, as "Pola (N)". Nothing: one's own entry replaces the other unasked. */
type NameOf = (clash: Clash) => string | undefined;

const LONGEST = 60;
/** How many characters all names may have together before the buttons leave a phone's window, and each at least. */
const ROOM = 240;
const SHORTEST = 40;

/**
 * Gives what `Opened.save` takes as `replaces`: names what others have entered since, and asks whether one's own entries
 * take its place. A form names its fields by the keys of their labels.
 */
export function injectReplaceQuestion(): (
  named: NameOf | Record<string, string>,
) => (clashes: Clash[]) => Promise<Clash[]> {
  const languageService = inject(LanguageService);
  const modalDefaultService = inject(ModalDefaultService);
  return (named) => async (clashes) => {
    const nameOf = (clash: Clash) => {
      if (typeof named === 'function') return named(clash);
      const label = named[clash.path[0]];
      return label && withValue(languageService.translate(label), clash);
    };
    const names = clashes.map(nameOf);
    const asked = [...new Set(names.filter(Boolean))];
    let isNo = false;
    const isYes =
      !asked.length ||
      (await modalDefaultService.confirm({
        title: 'MODAL_TITLE.CHANGED_MEANWHILE',
        message: 'MODAL_TITLE.REPLACE_NEWER',
        params: { NAMES: asked.map((name) => shorten(name!, Math.max(SHORTEST, ROOM / asked.length))).join(', ') },
        onNo: (isEscape) => (isNo = !isEscape),
      }));
    // Whoever closes the question, also by Escape, or leaves the page beneath it, gives up the whole save.
    if (!isYes && !isNo) throw HELD_BACK;
    return isYes ? clashes : clashes.filter((_clash, place) => !names[place]);
  };
}

/** "Places (20)"; a list, a long text, markup and what only the client understands go without. */
function withValue(name: string, { path, now }: Clash): string {
  const isShown = (typeof now === 'string' && !now.includes('<')) || typeof now === 'number';
  const value = isShown && !/_?id$/.test(path.at(-1)!) ? String(showDateText(now)) : '';
  return value && value.length <= LONGEST ? `${name} (${value})` : name;
}

/** "Pola (Was late because…)": a colleague's comment can be long. */
export function shorten(name: string, room: number): string {
  const letters = [...name];
  if (letters.length <= room) return name;
  const start = letters.slice(0, room).join('');
  const words = start.replace(/\s+\S*$/, '');
  // Some languages write without spaces.
  return `${words.length > room / 2 ? words : start}…${name.endsWith(')') ? ')' : ''}`;
}
