/*
 * Checks the rows for two parents: one with three linked learners of whom two were picked, and one
 * of whom nothing but the id is known.
 */
import { undeliverableRows } from './undeliverable-list';

it("lists a parent's other addresses and those of their children who were picked", () => {
  const learners = [
    { id: '1', forename: 'Isaac', surname: 'Osei', form_group: '7A' },
    { id: '2', forename: 'Amara', surname: 'Osei', form_group: '9B' },
  ];
  // The first id is a number although the learners carry text, so a match must not depend on the
  // type; learner 3 was not picked and drops out.
  const links = [{ id: 1 as unknown as string }, { id: '2' }, { id: '3' }];
  const parent = {
    id: '5',
    title: 'Mrs',
    forename: 'Ama',
    surname: 'Osei',
    address: '1 Elm Way\r\nLark',
    phone: '016',
  };
  expect(undeliverableRows([{ ...parent, learners: links }, { id: '6' }], learners)).toEqual([
    ['Mrs Ama Osei', '1 Elm Way Lark', '-', '016', '-', 'Isaac Osei,Amara Osei', '7A,9B'],
    Array(7).fill('-'),
  ]);
});
