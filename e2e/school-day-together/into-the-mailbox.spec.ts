/*
 * Shows that a club, a form and a parents' evening each pass their own recipients to the message
 * form, and that these are gone by the next message. The test first adjusts the school's records
 * and works out from them who should be reached. For each feature, `handOver` opens the choice of
 * recipients, `write` sends and returns the ids delivered to, and `expectFreshMessage` then starts
 * an ordinary message that must begin empty. At the end a hand-over is abandoned, and two
 * recipients look into their own mailboxes.
 */
import { clubsOf } from '../../demo-school/answers/club-records.ts';
import { questionnairesOf } from '../../demo-school/answers/form-records.ts';
import { messages } from '../../demo-school/messages/past-messages.ts';
import { reachOf } from '../../demo-school/people/reach.ts';
import { type Person, findById } from '../../demo-school/school.ts';
import { MAILBOX } from '../communicator/mailbox.ts';
import { button, candidates, choice, editor, kind, picker, send } from '../communicator/writing.ts';
import { DETAILS, openEvening } from '../evening-staff/staff.ts';
import { STAFF, row } from '../forms/forms-page.ts';
import { arrive, expect, test } from '../journey.ts';
import { onMonday, seeToast } from '../schoolday/day.ts';
import { pickFirstLearner } from './leavings.ts';

onMonday();

test("a club, a form and a parents' evening each write to their own people, and a new message to none of them", async ({
  page,
  school: server,
  alsoArrive,
}) => {
  test.setTimeout(180_000);
  const { school } = server;
  const [isaac, amara] = school.learners;
  const club = clubsOf(school).find(({ name }) => name === 'Chess club')!;
  // The set keeps the id from standing twice if he is a member already. These records are changed
  // before any page opens, so that the client loads them as they are here.
  club.memberIds = [...new Set([...club.memberIds, isaac.id])];
  const { respondents } = questionnairesOf(school).find(({ subject }) => subject === 'The new timetable')!;
  const evening = openEvening(server);
  evening.learnerIds = [...new Set([...evening.learnerIds, amara.id])];
  // Invited above but without a booking, she makes sure that the evening has somebody to write to.
  // The list of the unbooked has to be worked out after this.
  evening.bookings = evening.bookings.filter(({ learnerId }) => learnerId !== amara.id);
  const unbooked = evening.learnerIds.filter((id) => !evening.bookings.some(({ learnerId }) => learnerId === id));

  // Filtering the people, not the ids, counts a parent of two unbooked children once, and leaves
  // out whoever cannot be reached by email.
  const reachable = (people: Person[], ids: string[]) =>
    people.filter((person) => ids.includes(person.id) && reachOf(person).email).map(({ id }) => id);

  /** From the choice of recipients; gives those to whom the school has delivered it. */
  async function write(subject: string): Promise<string[]> {
    await expect(candidates(page).first()).toBeVisible();
    await button(choice(page), 'Next').click();
    await page.getByLabel('Subject').fill(subject);
    await editor(page).fill('Please read this.');
    await send(page);
    await seeToast(page, 'Message sent');
    await expect(page).toHaveURL(/mailbox/);
    // Read only after the toast, when the message is in the school's records. The subject is
    // different for each message, so it identifies this one.
    const { deliveries } = messages(school).findLast((message) => message.subject === subject)!;
    return deliveries.map(({ id }) => id).sort();
  }

  async function expectFreshMessage(subject: string): Promise<void> {
    await button(page, 'New message').click();
    const { parentIds } = await pickFirstLearner(page, school);
    await button(picker(page), 'Next').click();
    // With a learner picked but no kind of recipient chosen, there must be nobody to write to.
    // Recipients left from a hand-over would enable the button.
    await expect(button(choice(page), 'Next')).toBeDisabled();
    await kind(page, 'Parents').click();
    expect(await write(subject)).toEqual(reachable(school.parents, parentIds).sort());
  }

  const features = {
    'Chess club': {
      people: reachable(school.learners, club.memberIds),
      async handOver() {
        // Only the part after the # changes, so the client is not loaded afresh and whatever it
        // holds in memory lives on into the next feature.
        await page.goto('/#!/clubs/employee');
        await button(page, 'Chess club').click();
        await button(page, 'Message').click();
      },
    },
    'The new timetable': {
      people: reachable(
        school.employees,
        respondents.filter(({ submitted }) => !submitted).map(({ id }) => id),
      ),
      async handOver() {
        await page.goto(STAFF);
        await row(page, 'The new timetable').getByRole('button', { name: /^View/ }).click();
        await button(page, 'Remind the others').click();
      },
    },
    'Progress evening': {
      people: reachable(
        school.parents,
        unbooked.flatMap((id) => findById(school.learners, id)!.parentIds),
      ),
      async handOver() {
        await page.goto(DETAILS);
        await button(page.locator('b-event-details'), 'Message').click();
      },
    },
  };

  await arrive(page, 'employee');
  for (const [name, { people, handOver }] of Object.entries(features)) {
    await test.step(name, async () => {
      await handOver();
      expect(await write(`About: ${name}`)).toEqual(people.sort());
      await expectFreshMessage(`After: ${name}`);
    });
  }

  await test.step('a hand-over that is left by Back does not wait in the mailbox', async () => {
    await features['Progress evening'].handOver();
    await expect(candidates(page).first()).toBeVisible();
    // The first Back closes the dialog, the second returns to the evening. Only then is the
    // mailbox opened by its address, where the abandoned recipients must not turn up.
    await page.goBack();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await page.goBack();
    await expect(button(page.locator('b-event-details'), 'Message')).toBeVisible();
    await page.goto(MAILBOX);
    await expectFreshMessage('After: nothing');
  });

  for (const [account, subject] of [
    ['learner', 'About: Chess club'],
    ['parent', 'About: Progress evening'],
  ] as const) {
    const reader = await alsoArrive(account, MAILBOX);
    // A single text fails if the locator matches several buttons, so each reader must have exactly
    // one message from this test.
    await expect(reader.locator('l-messages').getByRole('button', { name: /About:|After:/ })).toContainText(subject);
  }
});
