/*
 * Drives the behaviour search, the record form and the register in a browser, against a demo
 * school whose data and received calls the tests can reach. A typical test opens a page, makes the
 * school refuse, delay or lose a call, saves, and then checks both what the user sees and what was
 * sent. The order matters: a refusal or a held call has to be set up before the step that triggers
 * the call. Expected figures are computed from the school's own data, so they follow whatever a
 * test has changed there.
 */
import { figuresOf, pointsRecords, recordsOf } from '../../demo-school/answers/behaviour-records.ts';
import { detentionsOf } from '../../demo-school/answers/detentions.ts';
import { fullName } from '../../demo-school/school.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, loseAnswer, test } from '../journey.ts';
import { slowed } from '../care/care-page.ts';
import { dialog, pressAfterLostAnswer } from '../parts.ts';
import { field, row } from '../registers/register-page.ts';
import { NOW, addFromRow, button, choose, fillBehaviour, form, sent } from './record-form.ts';

const SEARCH = '/#!/behaviour/search';
const ADD = 'Quorvel.DetentionSessionLearnerAdd';

test.beforeEach(async ({ page, school }) => {
  // School and browser get the same moment, so the date that the form proposes is one the test can
  // name: 2026-11-09. The fixed time leaves the timers of the page running, which the delays and
  // waits below rely on.
  school.clock = NOW;
  await page.clock.setFixedTime(NOW);
});

test('behaviour is recorded for one learner of the search, after a refusal too @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', SEARCH);
  const name = await page.locator('b-student-search bdi').nth(1).innerText();
  await addFromRow(page, 'behaviour', 1);
  await expect(page.locator('l-student-points')).toContainText(name);
  // Nothing is filled in yet, so this press must send nothing and put the focus on the first field
  // that is required.
  await button(page, 'Save behaviour').click();
  await expect(form(page).getByLabel('Behaviour type').first()).toBeFocused();
  expect(await barriers(page, 'f-student-points')).toEqual([]);

  await fillBehaviour(page, 'Unkind');
  // "Seen twice" has 10 characters, spaces included.
  await expect(form(page)).toContainText('10 of 500 characters used');
  // This field belongs to the type "Unkind". Its value is set here so that the change of type on
  // the next step has something to drop; the last check of the test looks for it in the call.
  await choose(form(page), 'Type of bullying', 'Online');
  await choose(form(page), 'Behaviour type', 'Disturbing');
  await expect(form(page).getByLabel('Points')).toHaveValue('2');
  // Enter in a field must not send the form. On a phone that goes for the comments too.
  await form(page).getByLabel('Points').press('Enter');
  if (isMobile) await form(page).getByLabel('Comments').press('Enter');
  // A call that should not come cannot be waited for, so the check gets a moment in which a wrong
  // one would arrive.
  await page.waitForTimeout(300);
  expect(sent(school, 'BehaviourWrite')).toEqual([]);
  school.refuse('Quorvel.BehaviourWrite', 'Not today');
  // The form must keep its contents after this refusal: the second press below follows without
  // anything being filled in again.
  await button(page, 'Save behaviour').click();
  await expect(page.getByText('Not today')).toBeVisible();
  const learner = school.school.learners.find(({ forename, surname }) => `${forename} ${surname}` === name)!;
  // Read after the refused attempt and before the one that succeeds, so the row has to show
  // exactly one more than this.
  const { behaviour_count } = figuresOf(learner.id, school.school);
  // Not everybody who records behaviour may read it.
  school.refuse('Quorvel.Behaviour', 'You may not read this');
  school.delay('Quorvel.BehaviourWrite', 1000);
  await button(page, 'Save behaviour').press('Enter');
  // The press returns before the call has arrived, hence the poll. The refused call counts as
  // sent, which makes two.
  await expect.poll(() => sent(school, 'BehaviourWrite')).toHaveLength(2);
  // A plain count looks once and does not wait, so it speaks for this moment only, while the
  // answer to the write is still delayed.
  expect(await page.getByText('You may not read this').count()).toBe(0);
  await expect(page).toHaveURL(/behaviour\/search/);
  await expect(page.locator('b-student-search').nth(1).locator('.figure b').first()).toHaveText(
    `${behaviour_count + 1}`,
  );

  const record = {
    learner_ids: [learner.id],
    type_ids: [3],
    points: 2,
    location_id: 2,
    date: '2026-11-09',
    comments: 'Seen twice',
    format: 2,
  };
  // Two equal calls: the refused one and its repetition. Type 3 is "Disturbing", whose 2 points
  // came with the choice.
  expect(sent(school, 'BehaviourWrite')).toMatchObject([record, record]);
  expect(sent(school, 'BehaviourWrite')[1]).not.toHaveProperty('bullying_type_id');
});

test('search and form serve though groups, detention sessions and staff are refused', async ({ page, school }) => {
  school.refuse('Quorvel.LearnerGroups', 'No groups now');
  school.refuse('Quorvel.DetentionSessions', 'No sessions now');
  await arrive(page, 'employee', SEARCH);
  await expect(page.getByText('No groups now')).toBeVisible();
  await expect(page.getByText('No sessions now')).toBeVisible();
  school.refuse('Quorvel.Employees', 'No staff now');
  // Holds the answer about staff until the returned function is called. The form is thus already
  // open when the refusal reaches it.
  const refuse = await slowed(page, 'Employees');
  await addFromRow(page, 'behaviour', 1);
  refuse();
  await expect(page.getByText('No staff now')).toBeVisible();
  await page.locator('l-student-points').getByRole('link', { name: 'Close' }).click();
  // Opened anew, the form has to get the staff that it was refused the first time.
  await addFromRow(page, 'behaviour', 1);
  await choose(form(page), 'Action taken by', 'Okoro');
  // The form asks for them again.
  await choose(form(page), 'Detention', 'After school');
});

test('the search has the figures of now, whatever was looked at before', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/absence-management/absences');
  // The absences have to be loaded before the data changes; otherwise there would be no earlier
  // state that the search could wrongly show.
  await expect(page.locator('t-absence-management tbody tr').first()).toBeVisible();
  const learner = school.school.learners.find((one) => fullName(one) === 'Abdi Abdullahi')!;
  const records = recordsOf('behaviour', learner.id, school.school);
  // The copy goes straight into the school's data, so the page hears nothing of it. It needs an id
  // of its own to count as a further record.
  records.push({ ...records[0], id: 9_999 });
  // Only the part after # differs, so the browser keeps the document and with it whatever the app
  // has in memory.
  await page.goto(SEARCH);
  const row = page.locator('b-student-search').filter({ hasText: fullName(learner) });
  await expect(row.locator('.figure b').first()).toHaveText(`${records.length}`);
});

test('a row opens by drag and by keyboard, and its form leads back to the search', async ({ page }) => {
  await arrive(page, 'employee', SEARCH);
  const cards = page.locator('b-student-search .top');
  // The drag starts 400 pixels into the row and ends 200 pixels into it, so it goes 200 to the
  // left.
  await cards.first().hover({ position: { x: 400, y: 20 } });
  // Measured after the hover, which may have scrolled the row into view and so moved it.
  const box = (await cards.first().boundingBox())!;
  await page.mouse.down();
  // Several steps give the page a run of moves, as a finger or hand would, where a single one
  // would be a jump.
  await page.mouse.move(box.x + 200, box.y + 20, { steps: 4 });
  await page.mouse.up();
  await expect(cards.first()).toHaveClass(/_open/);
  // Focus alone must open the row, or whoever uses the keyboard would stand on a button that is
  // out of sight.
  await button(page, 'Add achievement').nth(2).focus();
  await expect(cards.nth(2)).toHaveClass(/_open/);
  await page.keyboard.press('Enter');
  await page.locator('l-student-points').getByRole('link', { name: 'Close' }).click();
  await expect(page).toHaveURL(/behaviour\/search/);
  // Nobody is picked on the page for many because of a form for one.
  await addFromRow(page, 'achievement', 2);
  await form(page).getByRole('link', { name: 'Cancel' }).click();
  await expect(page.locator('pick-buttons').getByRole('button', { name: 'Next' })).toBeDisabled();

  // A later step is nothing without the one before.
  await arrive(page, 'employee', '/#!/behaviour/points/behaviour');
  await expect(page).toHaveURL(/behaviour\/search/);
});

test('many learners get one achievement, after a question about their number @phone', async ({ page, school }) => {
  await arrive(page, 'employee', SEARCH);
  await page.locator('pick-buttons').getByRole('button', { name: 'achievement' }).click();
  const next = page.locator('pick-buttons').getByRole('button', { name: 'Next' });
  await expect(next).toBeDisabled();
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await expect(page.getByRole('checkbox', { name: 'Select all' })).toBeChecked();
  await next.click();
  // "No" has to lead back to the list with the ticks still set, since Next is pressed again
  // straight away.
  await button(page.getByRole('dialog'), 'No').click();
  // Whoever goes back to look for one more finds the others still ticked.
  for (const isBack of [true, false]) {
    // The first pass goes to the form and back, the second stays in it. Nothing is ticked in
    // between: had going back cleared the ticks, Next would be disabled and this click would wait
    // until the test times out.
    await next.click();
    await button(page.getByRole('dialog'), 'Yes').click();
    await form(page).waitFor();
    if (isBack) await page.goBack();
  }

  await choose(form(page), 'Achievement type', 'Good effort');
  await expect(form(page).getByLabel('Points')).toHaveValue('1');
  // A lone "-" stays until its number follows.
  await form(page).getByLabel('Points').selectText();
  // Typed key by key, as fill would set "-1" in one go and skip the state in which the field holds
  // a lone "-".
  await page.keyboard.type('-1');
  await expect(form(page).getByLabel('Points')).toHaveValue('-1');
  await button(page, 'Save achievement').click();
  await expect(form(page).getByText('0 or more')).toBeVisible();
  // Zero is the lowest number that the form takes.
  await form(page).getByLabel('Points').fill('0');
  await form(page).getByLabel('Points').press('Enter');
  // Enter moves on to the next field here and does not send the form.
  await expect(form(page).getByRole('combobox', { name: 'Date' })).toBeFocused();
  await pressAfterLostAnswer(page, 'Quorvel.AchievementWrite', button(page, 'Save achievement'));
  await expect(page).toHaveURL(/behaviour\/search/);
  const current = school.school.learners.filter(({ status }) => status === 'Current');
  // A list is matched with its length, so this also says that one call was sent for all learners,
  // in spite of the lost answer. Of the learners just the number is compared, with those whose
  // status is "Current".
  expect(sent(school, 'AchievementWrite')).toMatchObject([
    { type_ids: [3], points: 0, learner_ids: { length: current.length } },
  ]);
});

test('points below 0 stop the form, also where they cannot be edited', async ({ page, school }) => {
  // The only type on offer brings -2 points with it, so the number below zero comes from the
  // school and not from the user.
  const behaviour_types = [{ id: 1, description: 'Made up for it', active: true, points: -2 }];
  school.answer('Quorvel.AchievementBehaviourLookups', { result: { success: true, behaviour_types } });
  await arrive(page, 'employee', SEARCH);
  await addFromRow(page, 'behaviour');
  await choose(form(page), 'Behaviour type', 'Made up');
  await button(page, 'Save behaviour').click();
  // The message comes as a toast: where points cannot be edited there is no field for it to stand
  // beside.
  await expect(page.locator('b-toast._error')).toBeVisible();
  expect(sent(school, 'BehaviourWrite')).toEqual([]);
});

test('a phone that is turned keeps the form, and the words of its comment apart', async ({ page, school }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await arrive(page, 'employee', SEARCH);
  await expect(page.locator('b-student-search').first()).toBeInViewport();
  const steps = page.locator('pick-buttons');
  await steps.getByRole('button', { name: 'behaviour' }).click();
  // The click scrolls down to the thirteenth checkbox. Were that position kept, the form would
  // open somewhere below its first field.
  await page.getByRole('checkbox').nth(12).click();
  await steps.getByRole('button', { name: 'Next' }).click();
  // However far the list was scrolled.
  await expect(form(page).getByLabel('Behaviour type').first()).toBeInViewport();
  await fillBehaviour(page);
  // The line break is the point of this text, because the turned phone shows the comment in a
  // field without lines.
  await form(page).getByLabel('Comments').fill('Late\nand rude');
  await page.setViewportSize({ width: 390, height: 844 });
  // A one-line input drops line breaks, which would join the words to "Lateand rude". They have to
  // be kept apart by a space, as the call shows at the end.
  await expect(form(page).locator('textarea')).toHaveCount(0);
  await button(page, 'Save behaviour').click();
  await expect(page).toHaveURL(/behaviour\/search/);
  expect(sent(school, 'BehaviourWrite')).toMatchObject([{ type_ids: [2], comments: 'Late and rude' }]);
});

test('a record that is sent while another page loads has its learner', async ({ page, school }) => {
  await arrive(page, 'employee', SEARCH);
  await addFromRow(page, 'behaviour');
  // The function that would release the answer is not kept, so the homework page goes on loading
  // for the rest of the test.
  await slowed(page, 'Homework');
  // Set up before the navigation, since a request that was sent earlier would not be noticed.
  const asked = page.waitForRequest(/Quorvel\.Homework$/);
  await page.goto('/#!/homework/list');
  // From here on the other page is being loaded, while the form is still there to be filled and
  // sent.
  await asked;
  await fillBehaviour(page);
  await button(page, 'Save behaviour').click();
  await expect.poll(() => sent(school, 'BehaviourWrite')).toHaveLength(1);
});

test('a detention that fails leaves the record written once', async ({ page, school }) => {
  await arrive(page, 'employee', SEARCH);
  const name = await page.locator('b-student-search bdi').first().innerText();
  await addFromRow(page, 'behaviour');
  await fillBehaviour(page);
  await choose(form(page), 'Detention', 'After school');
  // Saving makes two calls, first the record and then the detention. This refuses the second, when
  // the record already exists.
  school.refuse(ADD, 'The hall is closed');
  await button(page, 'Save behaviour').click();
  await expect(page.getByText('The hall is closed')).toBeVisible();
  await expect(page.getByText(`the detention was not arranged for: ${name}.`)).toBeVisible();
  // The form closes although the detention failed. Left open, it would invite a second press and
  // with it a second record.
  await expect(page).toHaveURL(/behaviour\/search/);
  expect(sent(school, 'BehaviourWrite')).toHaveLength(1);
});

test('a detention that has gone is no longer chosen', async ({ page, school }) => {
  await arrive(page, 'employee', SEARCH);
  await addFromRow(page, 'behaviour');
  await fillBehaviour(page);
  // Inside this test the name hides the imported function for the fields of a register.
  const field = form(page).locator('b-select', { hasText: 'Detention' });
  // This is the call for one session, made when it is chosen, and not the one for the list. The
  // list can therefore still offer a session that has gone.
  school.refuse('Quorvel.DetentionSession', 'This detention is no longer there.');
  await choose(form(page), 'Detention', 'After school');
  await expect(page.getByText('This detention is no longer there.')).toBeVisible();
  // The choice has to be taken back, so that the record can be saved without a detention.
  await expect(field).not.toContainText('After school');
  await button(page, 'Save behaviour').click();
  await expect(page).toHaveURL(/behaviour\/search/);
  expect(sent(school, 'DetentionSessionLearnerAdd')).toEqual([]);
});

test('a record whose answer is lost is written once, and its change is no second record', async ({ page, school }) => {
  await arrive(page, 'employee', SEARCH);
  // The first round repeats the same record, the second changes it after the loss. Both are for
  // the first learner of the search.
  for (const change of ['', ', and rude']) {
    await addFromRow(page, 'behaviour');
    await fillBehaviour(page);
    const comment = form(page).getByLabel('Comments');
    await comment.fill(`Late${change}`);
    if (!change) await choose(form(page), 'Detention', 'After school');
    await loseAnswer(page, 'Quorvel.BehaviourWrite');
    await button(page, 'Save behaviour').click();
    await expect(page.getByText("it isn't known whether this was sent").last()).toBeVisible();
    // The answer was lost but the record was written, so it stands at the front of the learner's
    // list in the school's data.
    const records = pointsRecords(school.school).byLearner.get(sent(school, 'BehaviourWrite')[0]['learner_ids'][0])!;
    // Not every school names who has recorded it.
    if (!change) Object.assign(records.behaviour[0], { recorded: {} });
    if (change) {
      // The school has "Late, and rude" by now. Sending "Late twice" as well would leave two
      // records of one event, so the form has to tell the user and send nothing.
      await comment.fill('Late twice');
      await button(page, 'Save behaviour').click();
      await expect(page.getByText('Your first version is there')).toBeVisible();
    } else {
      await button(page, 'Save behaviour').click();
      await expect(page).toHaveURL(/behaviour\/search/);
    }
  }
  // One write for each round, although Save was pressed twice in both.
  expect(sent(school, 'BehaviourWrite')).toHaveLength(2);
  // The detention is from the first round. It needs the number of the record, which the form has
  // to find out after the loss, as the answer with it did not arrive.
  expect(sent(school, 'DetentionSessionLearnerAdd')).toMatchObject([{ incident_id: expect.any(Number) }]);
});

test('an earlier record just like it is not taken for one that has not arrived', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', SEARCH);
  // The first round writes a record as usual. The second fills in the same again, so that the
  // school already has a twin when the call fails.
  for (const isLost of [false, true]) {
    await addFromRow(page, 'behaviour');
    await fillBehaviour(page);
    // Unlike a lost answer, this failure leaves no new record behind.
    if (isLost) school.fail('Quorvel.BehaviourWrite', 502);
    await button(page, 'Save behaviour').click();
    if (isLost) {
      await expect(page.getByText("it isn't known whether this was sent")).toBeVisible();
      await button(page, 'Save behaviour').click();
    }
    await expect(page).toHaveURL(/behaviour\/search/);
  }
  // One write from the first round and two from the second. With two in all, the twin would have
  // been taken for the record that failed.
  expect(sent(school, 'BehaviourWrite')).toHaveLength(3);
});

test.describe('in a register', () => {
  // The tick is a button with a pressed state or a checkbox, and the tests work with either.
  const tick = (page: Page, place: number) => row(page, place).locator('[aria-pressed], input[type=checkbox]').first();
  const openForm = async (page: Page, name: string) => {
    await button(page.locator('register-buttons'), name).press('Enter');
    await form(page).waitFor();
  };

  test.beforeEach(async ({ page }) => {
    // Runs after the setup at the top of the file, so the clock already stands on the day that the
    // address names.
    await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
    await page.getByRole('button', { name: '10X/Sc, Period 3' }).click();
    // The tests below start with the first two learners ticked, and their counts build on that.
    for (const place of [0, 1]) await tick(page, place).click();
  });

  test('those whom a detention refuses are placed in another @phone', async ({ page, school }) => {
    school.refuse('Quorvel.DetentionSessions', 'No sessions now');
    // A record needs no detention.
    await openForm(page, 'Behaviour');
    await expect(page.getByText('No sessions now')).toBeVisible();
    await button(form(page), 'Cancel').click();
    await expect(form(page)).toHaveCount(0);

    // The names are in the labels, as "Select" and the name. Taking them all at once does not wait
    // for buttons still to come, so the form has to be gone first.
    const picks = await page.getByRole('button', { name: /^Select / }).all();
    const names = await Promise.all(picks.slice(0, 2).map((pick) => pick.getAttribute('aria-label')));
    await openForm(page, 'Behaviour');
    for (const name of names) {
      await expect(page.locator('l-student-points')).toContainText(name!.slice('Select '.length), {
        useInnerText: true,
      });
    }
    await fillBehaviour(page);
    await choose(form(page), 'Detention', 'Lunchtime');
    // One place is left.
    detentionsOf(school.school)[1].students.pop();
    // Two learners meet one free place: the first gets it, and the second is left for the dialog.
    await button(page, 'Save behaviour').click();
    const other = page.getByRole('dialog', { name: 'Choose another detention' });
    await choose(other, 'Detention', 'After school');
    await button(other, 'Add').click();
    await expect(other).toHaveCount(0);

    const [record] = sent(school, 'BehaviourWrite');
    expect(record).toMatchObject({ learner_ids: { length: 2 }, register_id: expect.anything() });
    const [, second] = record['learner_ids'] as string[];
    const common = { format: 4, incident_id: expect.any(Number), reason_for_detention_id: 2 };
    // The first call is for both learners, the second only for the one who was refused. Both carry
    // the number of the same record, and its comment goes along as the staff's.
    expect(sent(school, 'DetentionSessionLearnerAdd')).toMatchObject([
      { ...common, learners: { length: 2 } },
      { ...common, learners: [{ id: second, staff_comments: 'Seen twice' }] },
    ]);
  });

  test('who is recorded is ticked no longer, though the detention has not answered', async ({ page, school }) => {
    // The detention stays unanswered while the next record is begun, which is when old ticks could
    // get into it.
    const answer = await slowed(page, 'DetentionSessionLearnerAdd');
    await openForm(page, 'Behaviour');
    await fillBehaviour(page);
    await choose(form(page), 'Detention', 'After school');
    await button(page, 'Save behaviour').click();
    // With nobody ticked the button is disabled, so this shows that the ticks went as soon as the
    // record was written.
    await expect(button(page.locator('register-buttons'), 'Achievement')).toBeDisabled();

    await tick(page, 2).click();
    await openForm(page, 'Achievement');
    await choose(form(page), 'Achievement type', 'Helping');
    // Set while the call is still held, the refusal meets it when it is let go. The message then
    // comes while another form is open, and that form must stay usable.
    school.refuse(ADD, 'The hall is closed');
    answer();
    await expect(page.getByText('The hall is closed')).toBeVisible();
    await button(page, 'Save achievement').click();
    await expect(button(page.locator('register-buttons'), 'Achievement')).toBeDisabled();
    const [{ learner_ids: recorded }] = sent(school, 'BehaviourWrite');
    const [{ learner_ids: praised }] = sent(school, 'AchievementWrite');
    expect(recorded).toHaveLength(2);
    expect(praised).toHaveLength(1);
    // Two learners, then one, and no overlap: the third learner alone gets the achievement.
    expect(recorded).not.toContain(praised[0]);
  });

  test('a record for all leaves nobody ticked, and counts on the seating plan', async ({ page, school }) => {
    const all = page.getByRole('checkbox', { name: 'Select all' });
    await all.check();
    await openForm(page, 'Achievement');
    await choose(form(page), 'Achievement type', 'Helping');
    await button(page, 'Save achievement').click();
    await expect(all).not.toBeChecked();
    await tick(page, 2).click();
    // One tick must not bring "Select all" back, as it would if the choice of all were still
    // remembered.
    await expect(all).not.toBeChecked();

    const { learner_ids } = sent(school, 'AchievementWrite')[0];
    // Ids are strings in the school's data, so the one from the call is made a string before the
    // strict comparison.
    const learner = school.school.learners.find(({ id }) => id === String(learner_ids[0]))!;
    await page.getByRole('button', { name: 'Seating plan' }).click();
    await page.locator('plan-extras select').selectOption('Behaviour and achievement');
    // The figure is computed after the write, so the plan has to count the new record too.
    await expect(page.locator('.floor').getByTitle(fullName(learner))).toContainText(
      `· ${figuresOf(learner.id, school.school).achievement_points}`,
    );
  });

  test('a dialog that comes late takes no key from whoever types marks', async ({ page, school }) => {
    // One mark is typed before the answer and five after it, with 200 milliseconds between them,
    // so the dialog is due in the midst of the typing. Each mark moves on by a row: six of them
    // fill places 5 to 10, and the two ends are checked.
    const typeDuring = async (answer: () => void, key: string) => {
      await field(page, 5).focus();
      await page.keyboard.type(key);
      answer();
      await page.keyboard.type(key.repeat(5), { delay: 200 });
      for (const place of [5, 10]) await expect(field(page, place)).toHaveValue(key.toUpperCase());
    };
    const showDetails = await slowed(page, 'RegisterTagDetails');
    await row(page, 0).locator('.name').click();
    await typeDuring(showDetails, 'n');
    await dialog(page, 'Learner details').getByRole('button', { name: 'Close' }).last().click();

    await openForm(page, 'Behaviour');
    await fillBehaviour(page);
    await choose(form(page), 'Detention', 'Lunchtime');
    // With one place left for two learners, the answer that is held next will call for the dialog.
    detentionsOf(school.school)[1].students.pop();
    const refuse = await slowed(page, 'DetentionSessionLearnerAdd');
    await button(page, 'Save behaviour').click();
    // The form has closed before the answer is there, so the marks can be typed meanwhile.
    await expect(form(page)).toHaveCount(0);
    await typeDuring(refuse, 'l');
    await expect(dialog(page, 'Choose another detention')).toBeVisible();
  });

  test('the form waits for no detentions, a call for help for nothing, and neither is covered', async ({ page }) => {
    const list = await slowed(page, 'DetentionSessions');
    await openForm(page, 'Behaviour');
    // The form is already open at this point, so it did not wait for the sessions. Now they
    // arrive, and the open form has to offer them.
    list();
    await choose(form(page), 'Detention', 'After school');
    await button(form(page), 'Cancel').click();
    // A form with something chosen asks before it is given up.
    await button(page, 'Yes').click();
    await expect(form(page)).toHaveCount(0);

    const answer = await slowed(page, 'RegisterTagDetails');
    await row(page, 0).locator('.name').click();
    await button(page.locator('register-buttons'), 'Call for help').click();
    await expect(dialog(page, 'Call for help')).toBeVisible();
    // Begun before the answer is let go, or the response could pass unseen. The name of the call
    // is looked for in the body of the request.
    const isAnswered = page.waitForResponse((reply) => !!reply.request().postData()?.includes('RegisterTagDetails'));
    answer();
    await isAnswered;
    // Time for the details to open a dialog of their own, if they were going to. The call for help
    // has to remain the only one.
    await page.waitForTimeout(500);
    await expect(page.getByRole('dialog')).toHaveCount(1);
  });
});
