/*
 * Builds a person's record as a flat set of named fields, and carries accepted changes back to the
 * person. The fields are first gathered by category, with small makers stamping each with its
 * type, and are then flattened so that each carries its category's name. Changes flow back only
 * for emails, telephones and addresses. That way back reads the same entry shapes that `reach`
 * writes, so the two must change together.
 */
import { findById, type Learner, type Parent, type Person, type School } from '../school.ts';
import { lookups } from './lookups.ts';

export type Kind = 'learner' | 'employee' | 'contact';

export interface Field {
  category: string;
  label: string;
  type: string;
  data: any;
  lookup_key?: string;
  read_only?: boolean;
}

type Fields = Record<string, Omit<Field, 'category'>>;

const text = (label: string, data: string, read_only = false) => ({ label, type: 'string', data, read_only });
const bespoke = (label: string, data: object[]) => ({ label, type: 'bespoke', data });
const choice = (label: string, lookup_key: string, data: string) => ({ label, type: 'id-lookup', lookup_key, data });
const choices = (label: string, lookup_key: string, ...ids: string[]) => ({
  label,
  type: 'id-lookup-array',
  lookup_key,
  data: ids.map((id) => ({ id })),
});

/** A person's record as the school first holds it. */
export function fieldsOf(kind: Kind, person: Person, school: School): Record<string, Field> {
  // Spreading `false` adds nothing, so a contact ends up with the first two categories alone.
  const categories: Record<string, Fields> = {
    'Personal details': {
      legal_name: text('Legal name', `${person.forename} ${person.surname}`, true),
      preferred_forename: text('Preferred first name', person.forename),
      date_of_birth: { label: 'Date of birth', type: 'date', data: person.birthDate, read_only: true },
    },
    'Contact details': reach(person),
    ...(kind === 'learner' && learnerCategories(person as Learner, school)),
    ...(kind === 'employee' && {
      Parking: { cars: bespoke('Cars', [{ model: 'Hatchback', colour: 'Blue', registration: 'LK21 ABC' }]) },
    }),
  };
  // The categories vanish as keys here, so a field name must be unique across them: a later field
  // of the same name would replace the earlier one.
  return Object.fromEntries(
    Object.entries(categories).flatMap(([category, fields]) =>
      Object.entries(fields).map(([name, field]) => [name, { category, ...field }]),
    ),
  );
}

function reach({ address, postCode, phone, email, mobile }: Person & { mobile?: string }): Fields {
  // "12 Mill Lane, Larkfield" gives "12", "Mill Lane" and "Larkfield"; with more commas, the last
  // ", " marks off the town. An address of another form leaves all three undefined.
  const [, house_number, street, town] = /^(\d+) (.*), (.*)$/.exec(address) ?? [];
  return {
    addresses: bespoke('Addresses', [
      { type: 'Home', house_number, street, town, post_code: postCode, country_id: '1' },
    ]),
    telephones: bespoke('Phone numbers', [
      { number: phone, location: 'Home', main: !mobile, primary: !mobile },
      ...(mobile ? [{ number: mobile, location: 'Mobile', main: true, primary: true }] : []),
    ]),
    emails: bespoke('Email addresses', [{ address: email, location: 'Home', main: true, primary: true }]),
  };
}

function learnerCategories({ parentIds }: Learner, { parents }: School): Record<string, Fields> {
  const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'];
  // Monday, Wednesday and Friday have even indexes and get '1', the other two days '2'.
  const meals = days.map((day_of_week, index) => ({ day_of_week, meal_type_id: index % 2 ? '2' : '1' }));
  return {
    'Family/Home': {
      family_contacts: bespoke(
        'Family contacts',
        parentIds.map((id, index) => familyContact(findById(parents, id)!, index + 1)),
      ),
      travel: choice('Way to school', 'travel', '6'),
    },
    'Meals and health': {
      weekly_meal_pattern: { ...bespoke('Lunch', meals), lookup_key: 'meal_type' },
      dietary_needs: choices('Dietary needs', 'dietary_needs', '1'),
      medical_conditions: choices('Medical conditions', 'medical_conditions'),
    },
    'Parental Consent': { parental_consent: choices('I agree to', 'parental_consent', '1', '3') },
  };
}

function familyContact({ id, forename, surname, relationship }: Parent, priority: number) {
  // The relationship must be spelt exactly as a description in `relation_type`, or reading
  // `type.id` below throws.
  const type = lookups.relation_type.find(({ description }) => description === relationship)!;
  return {
    id,
    forename,
    surname,
    relationship: { id: type.id, description: type.description },
    priority,
    main_telephone: true,
  };
}

/** Takes an accepted change into what the other screens show of the person. */
export function writeThrough(person: Person & { mobile?: string }, name: string, data: any): void {
  // Telephones name their place in `location` but addresses in `type`, hence the fallback.
  const at = (location: string) => data.find((entry: any) => (entry.location ?? entry.type) === location);
  if (name === 'emails') person.email = data[0]?.address ?? '';
  if (name === 'telephones') {
    person.phone = at('Home')?.number ?? '';
    // Only a person who already has the property `mobile` gets it changed; a list without a Mobile
    // entry empties it.
    if ('mobile' in person) person.mobile = at('Mobile')?.number ?? '';
  }
  // Without a Home entry the old address and postcode stay.
  if (name === 'addresses' && at('Home')) {
    const { apartment, house_name, house_number = '', street = '', town, post_code = '' } = at('Home');
    // Empty parts drop out: "Flat 1", "6", "Orchard Rise" and "Larkfield" become "Flat 1, 6
    // Orchard Rise, Larkfield".
    person.address = [apartment, house_name, `${house_number} ${street}`.trim(), town].filter(Boolean).join(', ');
    person.postCode = post_code;
  }
}
