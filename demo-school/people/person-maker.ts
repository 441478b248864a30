import { addDays, dateFromText, dateText } from '../dates.ts';
import type { Random } from '../random.ts';
import type { Gender, Person } from '../school.ts';
import { forenamesOf, type Origin } from './names.ts';

/** How many different pictures there are of each origin, gender and age; in a large school they repeat. */
const PORTRAITS = { child: 12, adult: 5 };

const streets = ['Mill Lane', 'Station Road', 'Orchard Way', 'Chapel Street', 'Canal Walk', 'Field View', 'The Green'];

export type Age = keyof typeof PORTRAITS;

/** As in real schools, an id is often a learner's, a colleague's and a parent's; in the demo's families it is never a relative's. */
const TURNS = { learner: 0, employee: 5, parent: 8 };

/** The id of the person at a place among their kind, and the way back. */
export const idAt = (kind: keyof typeof TURNS, place: number): string => String(200001 + (place ^ TURNS[kind]));
export const placeOf = (kind: keyof typeof TURNS, id: string): number => (Number(id) - 200001) ^ TURNS[kind];

/** Gives people their ids, names that nobody else has, addresses and pictures. */
export class PersonMaker {
  private readonly _names = new Set<string>();
  private readonly _portraits = new Map<string, number>();

  constructor(private readonly _random: Random) {}

  make(id: string, age: Age, gender: Gender, origin: Origin, surname: string, forename?: string): Person {
    const chosen = forename ?? this._newForename(forenamesOf(origin, gender), surname);
    this._names.add(`${chosen} ${surname}`);
    return {
      id,
      title: age === 'child' ? '' : gender === 'Male' ? 'Mr' : this._random.pick(['Mrs', 'Ms', 'Ms']),
      forename: chosen,
      surname,
      gender,
      email: `${mailName(chosen)}.${mailName(surname)}@${age === 'child' ? 'larkfield.example' : 'mail.example'}`,
      birthDate: dateText(addDays(dateFromText('1972-01-01'), this._random.between(0, 20 * 365))),
      ...this.home(),
      portrait: this._portrait(age, origin, gender),
    };
  }

  /** Addresses and telephone numbers that nobody has. */
  home(): Pick<Person, 'address' | 'postCode' | 'phone'> {
    const letters = [...'ABDEFGHJLNPQRSTUWXYZ'];
    const { _random: random } = this;
    const [area, street, first, last] = [
      random.between(1, 9),
      random.between(1, 9),
      random.pick(letters),
      random.pick(letters),
    ];
    return {
      address: `${random.between(1, 140)} ${random.pick(streets)}, Larkfield`,
      postCode: `LF${area} ${street}${first}${last}`,
      phone: `01632 960${random.between(100, 999)}`,
    };
  }

  private _newForename(forenames: string[], surname: string): string {
    const order = this._random.shuffled(forenames);
    return order.find((forename) => !this._names.has(`${forename} ${surname}`)) ?? order[0];
  }

  private _portrait(age: Age, origin: Origin, gender: Gender): string {
    const kind = `${age}-${origin.id}-${gender.toLowerCase()}`;
    const count = this._portraits.get(kind) ?? 0;
    this._portraits.set(kind, count + 1);
    return `${kind}-${count % PORTRAITS[age]}`;
  }
}

function mailName(name: string): string {
  const plain = name.replaceAll('ı', 'i').replaceAll('ł', 'l').normalize('NFD');
  return plain.replace(/[^a-zA-Z-]/g, '').toLowerCase();
}
