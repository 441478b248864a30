/*
 * Holds the values for the template's fields, with a long list, empty values and a disabled entry
 * among them. The lists come first, since the chosen values below are picked out of them by
 * position as the component is created. Those picks are the very objects of the lists, not copies.
 */
import { Component } from '@angular/core';
import { BDateRangeSelect } from '../../dates/b-date-range-select/b-date-range-select';
import { BDateTimeSelect } from '../../dates/b-date-time-select/b-date-time-select';
import { BFromToDates, FromToDates } from '../../dates/b-from-to-dates/b-from-to-dates';
import { BCheckbox } from '../../forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../forms/b-input-container/b-input-container';
import { BTitle } from '../../forms/b-title/b-title';
import { isFormComplete } from '../../forms/is-form-complete';
import { WithFloatLabel } from '../../forms/with-float-label';
import { BSelect } from '../../selects/b-select/b-select';

interface Person {
  id: number;
  name: string;
  form: string;
}

const FORENAMES = ['Ada', 'Grace', 'Charlotte', 'Mohammed', 'Olivia', 'Noah', 'Aleksandra', 'Isaac', 'Zainab', 'Finn'];
const SURNAMES = ['Liu', 'Featherstone-Hughes', 'Okafor', 'Lindqvist', 'Brown', 'Iqbal', 'Kowalska', 'Jones', 'Ng'];

/** Fields, selects and dates in their states. */
@Component({
  selector: 'kit-fields',
  imports: [
    BCheckbox,
    BDateRangeSelect,
    BDateTimeSelect,
    BFromToDates,
    BInputContainer,
    BSelect,
    BTitle,
    WithFloatLabel,
  ],
  templateUrl: './kit-fields.html',
  styleUrl: './kit-fields.scss',
})
export class KitFields {
  protected readonly isFormComplete = isFormComplete;

  /**
   * The pairs of names repeat after 90 people, so the id at the end keeps each name unique. Number
   * 1500, chosen below, is `Ada Kowalska 1500` in form `7A`.
   */
  readonly people: Person[] = Array.from({ length: 2000 }, (_, id) => ({
    id,
    name: `${FORENAMES[id % 10]} ${SURNAMES[Math.floor(id / 10) % 9]} ${id}`,
    form: `${7 + (id % 5)}${'ABC'[id % 3]}`,
  }));
  /**
   * The negative ids belong to a heading and a dividing line, not to classes. The second run of
   * classes starts at 10 to stay clear of the first, and its `9B/Ge` is disabled.
   */
  readonly classes = [
    { id: null, name: 'All' },
    { id: -1, name: 'My classes:', custom: true },
    ...['7A/Ma1', '7B/Ma2', '8A/Sc1'].map((name, id) => ({ id, name })),
    { id: -2, name: '-----', custom: true },
    ...['9A/Hi', '9B/Ge', '10C/Fr'].map((name, index) => ({ id: index + 10, name, disabled: index === 1 })),
  ];
  /**
   * Ids start at 0 for `Year 7`, so 0 is a real year, unlike the null in `yearId`.
   */
  readonly years = Array.from({ length: 7 }, (_, id) => ({ id, name: `Year ${id + 7}` }));

  person: Person | null = this.people[1500];
  group = this.classes[2];
  yearId: number | null = null;
  year = this.years[1];
  chosenYears = this.years.slice(0, 2);
  threePeople = this.people.slice(0, 2);

  date: string | null = '2026-01-05';
  dateTime: string | null = null;
  time: string | null = '10:30';
  range: FromToDates = {};

  title = 'Rivers and coasts';
  isShown = true;
  formYear: unknown = null;
  due: string | null = null;
  isSent = false;

  /**
   * Keeps whatever `range` leaves out, so one date can change without the other.
   */
  protected takeRange(range: FromToDates): void {
    this.range = { ...this.range, ...range };
  }
}
