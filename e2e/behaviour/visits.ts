import type { Visit, Visits } from '../every-page/visits.ts';

/** A later step is reached by a button of the page before: its address alone leads back there. */
const step = (account: 'employee' | 'parent', start: string, button: string): Visit => ({
  accounts: [account],
  open: async (page, settle) => {
    await page.goto(`/#!${start}`);
    await settle();
    // A server may leave the list empty, and then there is no later step.
    for (const first of (await page.locator(button).all()).slice(0, 1)) await first.press('Enter');
  },
});

function visitsOf(kind: string): Visits {
  const summary = `/behaviour/summary/points/${kind}`;
  const named = `button:has-text("${kind}")`;
  return {
    [`behaviour.select-${kind}`]: () => [step('employee', '/behaviour/search', `pick-buttons ${named}`)],
    [`behaviour.points-${kind}`]: () => [step('employee', '/behaviour/search', `b-student-search ${named}`)],
    [`behaviour.single-${kind}-points`]: () => [step('parent', summary, 't-summary-records ._row')],
    [`student.behaviour.points-${kind}`]: ({ learners }) => [
      step('employee', `/student/${learners[0].id}${summary}`, 'b-points-badge button'),
    ],
  };
}

export const visits: Visits = {
  // No menu leads a family to the search, whose groups the school refuses them.
  'behaviour.search': () => [{ accounts: ['employee'] }],
  ...visitsOf('behaviour'),
  ...visitsOf('achievement'),
};
