/*
 * Turns the ids in a record into words for templates. The pipes share one search, made by
 * `lookUp`, and differ only in the text they take from the entry found.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { defaultDataConstants } from '../../core/constants';

/** An entry of the school's lists for behaviour and achievement records. */
interface LookupEntry {
  id: string | number;
  name?: string;
  description?: string;
  title?: string | null;
  forename?: string | null;
  surname?: string | null;
}

type Id = string | number | null | undefined;

/** Finds what an id stands for: the last entry with the same whole number as its id; nothing without a list. */
function lookUp(textOf: (entry: LookupEntry) => string | undefined) {
  return (id: Id, list: LookupEntry[] | null | undefined): string => {
    // A missing list gives an empty text, while an id that a list lacks gives the text for no
    // data.
    if (!list) return '';
    // Ids may be numbers or strings, so both sides are parsed: 3, '3' and '3a' are all equal here.
    const found = list.findLast((entry) => parseInt(String(entry.id), 10) === parseInt(String(id), 10));
    return found ? (textOf(found) ?? '') : defaultDataConstants.noDataString;
  };
}

@Pipe({ name: 'achievementActivityFilter' })
export class AchievementActivityFilter implements PipeTransform {
  readonly transform = lookUp(({ description }) => description);
}

@Pipe({ name: 'behaviourAction' })
export class BehaviourAction implements PipeTransform {
  /**
   * An empty description counts as none, hence `||` and not `??`.
   */
  readonly transform = lookUp(({ description, name }) => description || name);
}

@Pipe({ name: 'behaviourStatus' })
export class BehaviourStatus implements PipeTransform {
  readonly transform = lookUp(({ name }) => name);
}

@Pipe({ name: 'behaviourTeacher' })
export class BehaviourTeacher implements PipeTransform {
  /**
   * Missing parts still get their space: 'Ms', no forename and 'Rossi' give two spaces between the
   * words.
   */
  readonly transform = lookUp(({ title, forename, surname }) => [title, forename, surname].join(' '));
}

@Pipe({ name: 'behaviourTypes' })
export class BehaviourTypes implements PipeTransform {
  readonly transform = lookUp(({ description }) => description);
}

@Pipe({ name: 'locationFilter' })
export class LocationFilter implements PipeTransform {
  readonly transform = lookUp(({ name }) => name);
}
