/*
 * Searches the text of the journeys under `e2e` for the calls whose answer they lose, and fails
 * with the names in `ADDING` that neither a journey nor an exception below covers.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { expect, it } from 'vitest';
import { ADDING } from '../e2e/marked-methods.ts';

/** Whoever calls for help does better to call twice than not at all. */
const MAY_REPEAT = ['Quorvel.EmployeeCalloutCreate'];

const NO_SCREEN_CALLS = ['Quorvel.ExternalLinkAdd'];

it('each call that adds something has a journey that loses its answer', () => {
  const journeys = readdirSync('e2e', { encoding: 'utf8', recursive: true })
    .filter((name) => name.endsWith('.spec.ts'))
    .map((name) => readFileSync(`e2e/${name}`, 'utf8'));
  // Finds only a name written out as the second argument, after a plain word, as in
  // `loseAnswer(page, 'Quorvel.X')`.
  const lost = [...journeys.join('').matchAll(/(?:loseAnswer|pressAfter\w+)\(\s*\w+,\s*'([\w.]+)'/g)].map(
    ([, name]) => name,
  );
  expect(ADDING.filter((method) => ![...lost, ...MAY_REPEAT, ...NO_SCREEN_CALLS].includes(method))).toEqual([]);
});
