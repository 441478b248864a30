/*
 * Makes up a lunch account for one learner: a balance, and a meal with a few extras for each
 * weekday of the last fortnight. The learner's id seeds the random numbers, so repeated calls
 * agree without anything being stored.
 */
import { addDays, dateText } from '../dates.ts';
import { Random } from '../random.ts';
import type { Area } from './answer.ts';
import { forSiblings } from './children.ts';
import { namedPerson } from './named-person.ts';

const MEALS = { 'Pasta bake': 2.4, 'Jacket potato with beans': 2.1, 'Vegetable curry': 2.4, 'Chicken wrap': 2.25 };
const EXTRAS = { 'Apple juice': 0.7, Flapjack: 0.65, 'Fruit pot': 0.8, Yoghurt: 0.6 };
const DAYS = 14;

/** Each learner's lunch account: the last two weeks, newest first. */
export const catering: Area = {
  answers: {
    'Quorvel.Catering': (params, school, { account }) => {
      // Draws follow one sequence, so a draw added or moved here changes the values that come
      // after it.
      const random = new Random(Number(namedPerson(params, school, account).id));
      const balance = random.between(20, 400) / 20;
      const days = Array.from({ length: DAYS }, (_, back) => addDays(school.now(), -1 - back));
      // Sunday is 0 and Saturday 6, so both leave no remainder and drop out; any 14 days in a row
      // leave ten.
      const transactions = days
        .filter((day) => day.getDay() % 6)
        .map((day, index) => {
          const extras = random.shuffled(Object.entries(EXTRAS)).slice(0, random.between(0, 2));
          const items = [random.pick(Object.entries(MEALS)), ...extras].map(([item, price]) => ({ item, price }));
          return { id: index + 1, date: `${dateText(day)} 12:${random.between(15, 45)}:00`, items };
        });
      return { balance, transactions };
    },
  },
  files: (school) => [
    {
      method: 'Quorvel.Catering',
      movesBy: 'school day',
      params: { learner_id: school.learners[0].id },
      others: forSiblings(school),
    },
  ],
};
