import { findPeople } from './find-people';

const people = [
  {
    id: '12',
    forename: 'Amara',
    surname: 'Osei',
    form_group_id: '70',
    photo: 'data:image/png;base64,kofi99',
    gender: null,
  },
  { id: '31', forename: 'Kofi', surname: 'Osei', ids: ['31'], logo: { path: 'data:image/gif;base64,amara12' } },
  { id: '47', forename: 'Ben', surname: 'Whitlock', groups: [{ name: 'Choir' }] },
];

describe('findPeople', () => {
  it.each([
    ['', ['Amara', 'Kofi']],
    ['osei', ['Amara', 'Kofi']],
    [' CHOIR ', ['Ben']],
    ['12', ['Amara']],
    ['70', ['Amara']],
    ['kofi', ['Kofi']],
    ['png', []],
    ['null', []],
  ])('finds by any value but pictures: "%s"', (text, found) => {
    expect(findPeople(people, text, 2).map(({ forename }) => forename)).toEqual(found);
  });
});
