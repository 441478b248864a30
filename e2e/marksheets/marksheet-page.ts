import { type School, findById, fullName } from '../../demo-school/school.ts';
import { choose } from '../choose.ts';
import { type Page, expect } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button } from '../parts.ts';

export const WRITE = 'Quorvel.MarksheetWrite';

/** The teacher's first marksheet, with its learners in its order. Those from the fifth on have no marks yet. */
export function ownMarksheet(school: School) {
  const { id, learnerIds } = school.classes.find(({ teacherId }) => teacherId === school.employees[0].id)!;
  const names = learnerIds.map((learnerId) => fullName(findById(school.learners, learnerId)!));
  return {
    id,
    learnerIds,
    names,
    list: `/#!/marksheets/selections/${id}`,
    grid: `/#!/marksheets/selections/${id}/learners`,
  };
}

export const sentTo = callsOf();

/** A field of the grid, of a learner or of the fill row. */
export const field = (page: Page, name: string) => page.locator(`:is(input, textarea)[aria-label="${name}"]`);

/** Walks down the comment bank; each select waits for the list that the one before it has asked for. */
export async function chooseArea(page: Page): Promise<void> {
  for (const [label, option] of Object.entries({ Year: 'Year 7', Subject: 'Science', Area: 'Progress' })) {
    await expect(page.getByRole('combobox', { name: label, exact: true })).toBeEnabled();
    await choose(page, label, option);
  }
}
