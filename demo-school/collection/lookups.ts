/** Items numbered from 1; a name in brackets is no longer offered. */
function list(...names: string[]) {
  // Ids follow the position, and records refer to them, such as travel '6', so a name put in the
  // middle would shift what they mean. "(School minibus)" in sixth place becomes id '6',
  // description "School minibus" and `active` false, so a record that holds it can still be
  // described.
  return names.map((name, index) => ({
    id: String(index + 1),
    description: name.replace(/^\((.*)\)$/, '$1'),
    active: !name.startsWith('('),
  }));
}

/**
 * Learners get the same places without "Work": Home, Work and Other leave Home and Other for them.
 */
function details(locations: string[], allow_duplicate: boolean) {
  return {
    locations: {
      allow_duplicate,
      employee: locations,
      contact: locations,
      learner: locations.filter((name) => name !== 'Work'),
    },
    required_properties: { main: true, primary: true },
  };
}

/** The choices that the school offers to those who correct their records. */
export const lookups = {
  title: list('Mr', 'Mrs', 'Ms', 'Miss', 'Mx', 'Dr'),
  gender: list('Female', 'Male', 'Other'),
  relation_type: list('Mother', 'Father', 'Grandparent', 'Aunt or uncle', 'Carer', 'Neighbour', '(Childminder)'),
  travel: list('Walks', 'Cycles', 'Car', 'Public bus', 'Train', '(School minibus)'),
  meal_type: list('School meal', 'Packed lunch', 'Goes home'),
  dietary_needs: list('Vegetarian', 'Vegan', 'Halal', 'Kosher', 'No nuts', 'No gluten'),
  medical_conditions: list('Asthma', 'Diabetes', 'Eczema', 'Epilepsy', 'Hay fever'),
  parental_consent: list('Photos in school displays', 'Photos on the school website', 'Local trips on foot'),
  address_country: list('United Kingdom', 'Ireland', 'France', 'Poland'),
  address_country_default_id: '1',
  address_validate_available: true,
  address_type: { employee: ['Home', 'Term time'], contact: ['Home', 'Work'], learner: ['Home', 'Second home'] },
  emails: details(['Home', 'Work', 'Other'], true),
  telephones: details(['Home', 'Mobile', 'Work'], false),
  contact_priority_constraint: { minimum: 1, maximum: 9 },
};

/** The school's address finder knows the postcodes that begin with "LK". */
export function addressesAt(postCode: string, house: string) {
  // Raising the case first lets "lk21" match as well, and the addresses found carry the postcode
  // in capitals.
  const post_code = postCode.toUpperCase();
  if (!post_code.startsWith('LK')) return [];
  const road = { street: 'Orchard Rise', town: 'Larkfield', post_code };
  // An empty `house` keeps all four addresses. Otherwise the number must match exactly as text:
  // "6" finds only Flat 1.
  return [
    { house_number: '2', ...road },
    { house_number: '4', ...road },
    { apartment: 'Flat 1', house_number: '6', ...road },
    { house_name: 'The Old Dairy', house_number: '8', ...road },
  ].filter(({ house_number }) => !house || house_number === house);
}
