/*
 * Checks that people handed to the message writer by another feature are the ones the message goes
 * to. The first tests call the service directly through `handOver`; the later ones press Message
 * in a parents' evening and in a club. Each successful path then runs `sendAfterStepBack`, which
 * goes back and forth between the two steps before sending, and compares the `MessageCreate` call
 * the school received. The last test refuses the staff lookup and expects no dialog to open.
 */
import { clubsOf } from '../../demo-school/answers/club-records.ts';
import { refused } from '../../demo-school/server/answer-call.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type School, findById } from '../../demo-school/school.ts';
import { DETAILS, openEvening } from '../evening-staff/staff.ts';
import { arrive, homeMenu } from '../journey.ts';
import { type Page, expect, test } from '../kit/kit-journey.ts';
import { stayOnPage } from '../parts.ts';
import { MAILBOX, sent } from './mailbox.ts';
import { button, candidates, choice, kind, send } from './writing.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/** Calls the service from the home page, as another feature does; only a development build lets a journey reach it. */
async function handOver(page: Page, people: object): Promise<void> {
  // The handle keeps a function that lives in the page and holds the service. It has to be fetched
  // while the mailbox is open, since the component it is read from is gone after the move to the
  // home page. Only the hash changes there, so the document and the handle survive.
  const call = await page.locator('l-messages ul').evaluateHandle((list) => {
    const { ng } = window as any;
    const { communicator } = ng.getComponent(list.closest('communicator'));
    // Only what runs in the client's zone redraws the page; the list's photo loader holds it.
    const [{ _zone }] = ng.getDirectives(list);
    return (handed: object) => _zone.run(() => communicator.handOver(handed));
  });
  await page.goto('/#!/');
  // The old mailbox must be gone first, or the checks that follow a hand-over could find its
  // elements instead of newly opened ones.
  await page.locator('communicator').waitFor({ state: 'detached' });
  await homeMenu(page).waitFor();
  await call.evaluate((run, handed) => run(handed), people);
}

/**
 * Goes to the text, back to the choice of people and forward again, so that a choice lost on the
 * way would show in the message sent.
 */
async function sendAfterStepBack(page: Page, isLogged = true): Promise<void> {
  await button(choice(page), 'Next').click();
  await button(page.locator('f-send'), 'Back').click();
  await button(choice(page), 'Next').click();
  await button(page, 'Send').waitFor();
  // `isVisible` answers at once without waiting, which is why Send is awaited first. Where there
  // is an Options button, the fields below are in a dialog that must be closed again before
  // sending.
  const hasDialog = await button(page, 'Options').isVisible();
  if (hasDialog) await button(page, 'Options').click();
  await expect(page.getByLabel('Replies go to')).toBeVisible();
  await expect(page.getByLabel('Add to the communication log')).toHaveCount(isLogged ? 1 : 0);
  if (hasDialog) await button(page.getByRole('dialog'), 'Close').click();
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
}

/** The messages, with learners by their number and not by their name. */
function messagesOf(school: SchoolServer): any[] {
  const messages = sent(school, 'MessageCreate');
  // The order of learners doesn't matter, so they are sorted in place before they are compared.
  for (const { recipients } of messages) recipients.learners.sort();
  return messages;
}

function peopleOf({ employees, parents: [parent] }: School) {
  return { learners: parent.learnerIds, parent: parent.id, colleague: employees[2].id };
}

/**
 * Each case gives what is handed over and the recipients expected from it. A form for parents is
 * handed learners' ids too, yet must reach parent ids and no learners.
 */
const cases: Record<string, (ids: ReturnType<typeof peopleOf>) => [people: object, recipients: object]> = {
  'a form for learners': ({ learners }) => [
    { nonResponders: { type: 'learner', ids: learners } },
    { learners, parents: [] },
  ],
  'a form for parents': ({ learners, parent }) => [
    { nonResponders: { type: 'parent', ids: learners } },
    { learners: [], parents: expect.arrayContaining([parent]) },
  ],
  'a form for staff': ({ colleague }) => [
    { nonResponders: { type: 'employee', ids: [colleague] } },
    { learners: [], teachers: [colleague] },
  ],
};

for (const [feature, caseOf] of Object.entries(cases)) {
  test(`the hand-over of ${feature} opens on its people, who outlast a step back @phone`, async ({ page, school }) => {
    const [people, recipients] = caseOf(peopleOf(school.school));
    await arrive(page, 'employee', MAILBOX);
    await handOver(page, people);
    await expect(candidates(page)).not.toHaveCount(0);
    await expect(page.locator('b-select-users')).toHaveCount(0);
    // A message to staff alone offers no entry in the communication log.
    await sendAfterStepBack(page, feature !== 'a form for staff');
    expect(messagesOf(school)).toMatchObject([{ recipients }]);
  });
}

test("a parents' evening hands over the parents who have not booked, who outlast a step back @phone", async ({
  page,
  school,
}) => {
  const evening = openEvening(school);
  const { id, parentIds } = findById(school.school.learners, school.school.parents[0].learnerIds[0])!;
  // Takes away the first learner's bookings, then invites that learner and one who still has a
  // booking. Of the two, only the first learner's parents have not booked and may turn up as
  // candidates.
  evening.bookings = evening.bookings.filter(({ learnerId }) => learnerId !== id);
  evening.learnerIds = [id, evening.bookings[0].learnerId];
  await arrive(page, 'employee', DETAILS);
  await button(page.locator('b-event-details'), 'Message').click();
  await expect(candidates(page)).toHaveCount(parentIds.length);
  // A typed address gives the page something to lose while `stayOnPage` runs. It is emptied
  // afterwards, as the message is expected to go to the parents alone.
  await kind(page, 'Other addresses').click();
  const address = choice(page).getByRole('textbox', { name: 'Other addresses' });
  await address.fill('coach@example.org');
  await page.keyboard.press('Escape');
  await stayOnPage(page);
  await address.fill('');
  await sendAfterStepBack(page);
  expect(messagesOf(school)).toMatchObject([{ recipients: { learners: [], parents: parentIds } }]);
});

test("a club's Message opens on its members, who outlast a step back @phone", async ({ page, school }) => {
  // Sets the club's members and keeps the same list for the comparison at the end.
  const learners = (clubsOf(school.school)[0].memberIds = peopleOf(school.school).learners);
  await arrive(page, 'employee', '/#!/clubs/employee');
  await button(page, 'Chess club').click();
  await button(page, 'Message').click();
  await expect(candidates(page)).not.toHaveCount(0);
  // A club's members come with the field for choosing users, which the direct hand-overs above
  // must not show.
  await expect(page.locator('b-select-users')).toHaveCount(1);
  await sendAfterStepBack(page);
  expect(messagesOf(school)).toMatchObject([{ recipients: { learners, parents: [] } }]);
});

test('a hand-over whose people are refused leaves the mailbox as it is', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await page.route('**/api/**', async (route) => {
    const { method, params } = route.request().postDataJSON() ?? {};
    // Only the lookup of particular employees is refused. Calls for staff without `employee_ids`
    // go on as usual, as do requests with no body, for which `postDataJSON` gives null.
    if (method !== 'Quorvel.Employees' || !params.employee_ids) return route.fallback();
    await route.fulfill({ json: refused(method, 'No staff list today.').body });
  });
  await handOver(page, { nonResponders: { type: 'employee', ids: [peopleOf(school.school).colleague] } });
  await expect(page.getByText('No staff list today.')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(button(page, 'New message')).toBeEnabled();
});
