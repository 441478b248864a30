import type { Person } from '../school.ts';
import { placeOf } from './person-maker.ts';

export interface Reach {
  email: string;
  mobile: string;
  /** Seconds since the app was last used; 0 for who does not use it. */
  appActive: number;
}

/** How the school can reach a person. Some lack an address, a number or the app; it has no numbers of learners. */
export function reachOf(person: Person & { mobile?: string; job?: string }): Reach {
  const kind = person.job ? 'employee' : person.mobile ? 'parent' : 'learner';
  const number = placeOf(kind, person.id) + (person.job ? 1001 : 1);
  const mobile = person.mobile ?? (person.job ? person.phone : '');
  return {
    email: number % 17 === 11 && !person.job ? '' : person.email,
    mobile: number % 7 === 5 ? '' : mobile,
    appActive: number % 4 === 0 ? 0 : 3600 * (1 + (number % 48)),
  };
}

/** The same for lists that tell whether there is an address, but not which. */
export function reachRecord(person: Person): object {
  const { email, mobile, appActive } = reachOf(person);
  return { email_available: !!email, phone_available: !!mobile, app_active: appActive };
}
