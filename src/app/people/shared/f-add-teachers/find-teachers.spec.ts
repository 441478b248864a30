import { findTeachers } from './find-teachers';

const teachers = [
  { id: '1', title: 'Mr', forename: 'John', surname: 'Smith' },
  { id: '2', title: 'Ms', forename: 'Ann', surname: 'Jones' },
  { id: '3', forename: 'Amrit', surname: 'Gill' },
];

it.each<[string, string[] | null, string[]]>([
  ['', null, ['1', '2', '3']],
  ['smi', [], []],
  ['MR', null, ['1', '3']],
  ['john sm', null, ['1']],
  ['Smith ', null, ['1']],
  ['', ['2'], ['2']],
  ['mr', ['2'], []],
])('the text %j with the group %j finds the staff %j', (text, members, ids) => {
  expect(findTeachers(teachers, text, members).map(({ id }) => id)).toEqual(ids);
});
