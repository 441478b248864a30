/*
 * Tests the form in which parents and employees correct their records, from the edit in the
 * browser to the call that reaches the demo school. A test often changes the desk's file while the
 * form is open, or has the server refuse or hold back an answer, to see what becomes of the edits.
 * What was sent is compared field by field, because a save carries only the fields that were
 * changed. Many steps wait for Save to be disabled, the sign that no edit is left to send.
 * Anything put into a file before `arrive` is what the form loads; anything put in later is a
 * change made meanwhile.
 */
import { deskOf } from '../../demo-school/collection/desk.ts';
import { fullName } from '../../demo-school/school.ts';
import { slowed } from '../care/care-page.ts';
import { choose } from '../choose.ts';
import { arrive, expect, homeMenu, test } from '../journey.ts';
import { chooseByKeys, pressOn, typeIn } from '../keyboard.ts';
import { UPDATE, button, choosePerson, dialog, familyOf, firstName, sent } from './record-page.ts';

test('a parent corrects their own record; a refused save keeps the edits @phone', async ({ page, school }) => {
  const { parent } = familyOf(school);
  await arrive(page, 'parent', UPDATE);
  await expect(button(page, 'Save')).toBeDisabled();
  await firstName(page).fill('Mimi');
  await button(page, 'Add new: Phone numbers').click();
  // The number is wrapped in two invisible marks of writing direction, U+202A and U+202C, as
  // copied numbers sometimes are. The labels below and the number sent are without them.
  await dialog(page, 'Add contact details').getByRole('textbox').fill('\u202A07700 900123\u202C');
  await page.keyboard.press('Enter');
  // The new number has no location yet, so this save is held up in the browser and does not count
  // among the calls below.
  await button(page, 'Save').click();
  await expect(page.getByText('Please fill in all the required fields.')).toBeVisible();
  await choose(page, 'Location: 07700 900123', 'Work');
  // Home, Mobile and Work are now taken. Each location goes to one number, so there is no room for
  // a fourth.
  await expect(button(page, 'Add new: Phone numbers')).toBeDisabled();
  await page.getByRole('checkbox', { name: 'Main: 07700 900123' }).check();

  school.refuse('Quorvel.DataCollectionSubmitContact', 'The office is closed.');
  // Enter in a field saves too. After the refusal the focus must still be there, for the next
  // Enter is sent to whatever has the focus.
  await firstName(page).press('Enter');
  await expect(page.getByText('The office is closed.')).toBeVisible();
  await expect(firstName(page)).toHaveValue('Mimi');
  await expect(firstName(page)).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Waiting to be checked')).toHaveCount(2);
  // A sent change is not yet the school's value: the field goes back to the old name, and Mimi
  // waits for the office.
  await expect(firstName(page)).toHaveValue(parent.forename);
  // Call 0 is the refused one, call 1 the repeat. The list of numbers goes out whole, with those
  // nobody touched, and just one of them is main.
  expect(sent(school, 'DataCollectionSubmitContact')[1]).toEqual({
    contact_id: parent.id,
    preferred_forename: 'Mimi',
    telephones: [
      { number: parent.phone, location: 'Home', main: false, primary: false },
      { number: parent.mobile, location: 'Mobile', main: false, primary: true },
      { number: '07700 900123', location: 'Work', main: true, primary: false },
    ],
  });
});

test('of two changes of one list the user says which counts, and the other is never mixed in @phone', async ({
  page,
  school,
}) => {
  const { parent } = familyOf(school);
  const desk = deskOf(school.school);
  const file = desk.fileOf('contact', parent);
  // Gives one entry for each save, undefined where the save left the numbers out.
  const numbers = () => sent(school, 'DataCollectionSubmitContact').map(({ telephones }) => telephones);
  await arrive(page, 'parent', UPDATE);
  const question = dialog(page, 'Changed meanwhile');
  // In the round of No somebody else's request for the numbers waits; in the round of Yes the
  // school's own list has changed.
  for (const answer of ['No', 'Yes']) {
    // A new name in each round gives the save something to carry even when the numbers are left
    // out.
    await firstName(page).fill(`Mimi ${answer}`);
    await page.getByRole('checkbox', { name: `Main: ${parent.phone}` }).check();
    // Takes away the request of the round before, so that the second round meets the changed list
    // alone.
    delete file.waiting['telephones'];
    // The office enters a number, or the other device of the family sends one.
    if (answer === 'No') desk.submit(file, { telephones: [] }, { name: 'Grace', type: 'Parent' });
    else file.fields['telephones'].data = [{ number: '07700 900999', location: 'Work', main: true, primary: true }];
    await button(page, 'Save').click();
    await expect(question).toContainText('Phone numbers');
    // Escape decides nothing: the question goes, the tick stays, and the next Save has to ask
    // again.
    await page.keyboard.press('Escape');
    await expect(question).toHaveCount(0);
    await expect(page.getByRole('checkbox', { name: `Main: ${parent.phone}` })).toBeChecked();
    await button(page, 'Save').click();
    await button(question, answer).click();
    await expect(page.getByText('Waiting to be checked').first()).toBeVisible();
    await expect(button(page, 'Save')).toBeDisabled();
    // The second round starts from freshly loaded values, without the tick that was just turned
    // down.
    if (answer === 'No') await page.reload();
  }
  // No sends the name without the numbers. Yes sends the user's list as it was on the screen, and
  // 07700 900999, which the school had got meanwhile, is not in it.
  expect(numbers()).toEqual([
    undefined,
    [
      { number: parent.phone, location: 'Home', main: true, primary: false },
      { number: parent.mobile, location: 'Mobile', main: false, primary: true },
    ],
  ]);
});

test("gaps in the school's own record hold up no other change, and a new number is what the old one was @phone", async ({
  page,
  school,
}) => {
  const [child] = familyOf(school).children;
  const { fields } = deskOf(school.school).fileOf('learner', child);
  // The first number lacks a location. With the Tuesday without a meal and the priority of 0
  // below, the record has three gaps the family did not make.
  const [unplaced, old] = [
    { number: '020 7946 0000', location: null, main: false, primary: false },
    { number: '07700 900100', location: 'Mobile', main: true, primary: true },
  ];
  fields['telephones'].data = [unplaced, old];
  fields['weekly_meal_pattern'].data = [{ day_of_week: 'Monday', meal_type_id: '1' }, { day_of_week: 'Tuesday' }];
  fields['family_contacts'].data[0].priority = 0;
  const changes = () => sent(school, 'DataCollectionSubmitLearner');
  await arrive(page, 'parent', UPDATE);
  await choosePerson(page, child);
  // A phone's keyboard adds a blank.
  await firstName(page).fill('Mimi ');
  await button(page, 'Save').click();
  // The blank is trimmed, and the name goes alone. Fields that nobody touched are not checked, so
  // their gaps can't stop it.
  await expect.poll(changes).toEqual([{ learner_id: child.id, preferred_forename: 'Mimi' }]);
  await expect(button(page, 'Save')).toBeDisabled();
  // The first contact has priority 0, and there is no lower one to go to.
  await expect(page.getByRole('button', { name: 'Priority number down' }).first()).toBeDisabled();

  // The old number was main and primary. Once it is removed, the new one for the same location
  // takes over both marks, without anybody ticking them.
  await button(page, `Remove: ${old.number}`).click();
  await button(page, 'Add new: Phone numbers').click();
  await dialog(page, 'Add contact details').getByRole('textbox').fill('07700 900123');
  await page.keyboard.press('Enter');
  await choose(page, 'Location: 07700 900123', 'Mobile');
  for (const mark of ['Main', 'Primary']) {
    await expect(page.getByRole('checkbox', { name: `${mark}: 07700 900123` })).toBeChecked();
  }
  await button(page, 'Save').click();
  // Now the list itself is changed and would be sent whole, so the location missing from the other
  // number does hold up the save.
  await expect(page.getByText('Please fill in all the required fields.')).toBeVisible();
  await choose(page, `Location: ${unplaced.number}`, 'Home');
  await button(page, 'Save').click();
  // Until the second save arrives, changes()[1] is undefined; the poll bridges that.
  await expect
    .poll(() => changes()[1])
    .toMatchObject({
      telephones: [
        { ...unplaced, location: 'Home' },
        { ...old, number: '07700 900123' },
      ],
    });
  await expect(button(page, 'Save')).toBeDisabled();

  // The same rule for meals: touching Monday makes the empty Tuesday count.
  await choose(page, 'Monday', 'Packed lunch');
  await button(page, 'Save').click();
  await expect(page.getByText('Please choose a meal for every day of the week.')).toBeVisible();
});

test('a number for which no location is left holds up no change', async ({ page, school }) => {
  // Places 0 to 2 take Home, Work and Mobile, and the number ending in 3 gets none. With nothing
  // left to choose, asking for a location would block the form for good.
  const { parent } = familyOf(school);
  const numbers = ['Home', 'Work', 'Mobile', null].map((location, place) => ({
    number: `020 7946 000${place}`,
    location,
  }));
  deskOf(school.school).fileOf('contact', parent).fields['telephones'].data = numbers;
  await arrive(page, 'parent', UPDATE);
  // The tick changes the list, so the number without a location is part of what gets sent.
  await page.getByRole('checkbox', { name: 'Main: 020 7946 0002' }).check();
  await button(page, 'Save').click();
  await expect.poll(() => sent(school, 'DataCollectionSubmitContact')).toHaveLength(1);
});

test('a change that somebody else has made too is not sent', async ({ page, school }) => {
  const { parent } = familyOf(school);
  await arrive(page, 'parent', UPDATE);
  await firstName(page).fill('Mimi');
  // The school gets the same name after the form has loaded. On saving, the edit no longer differs
  // from what the school holds.
  deskOf(school.school).fileOf('contact', parent).fields['preferred_forename'].data = 'Mimi';
  await button(page, 'Save').click();
  // Waits for the save to be over, as the record of calls is read just once below.
  await expect(button(page, 'Save')).toBeDisabled();
  expect(sent(school, 'DataCollectionSubmitContact')).toEqual([]);
});

test('a list low in the window opens with the first press', async ({ page, school }) => {
  const [child] = familyOf(school).children;
  await arrive(page, 'parent', UPDATE);
  await choosePerson(page, child);
  // The child's record must be on the screen before anything is measured, since loading it redraws
  // the form.
  await expect(firstName(page)).toHaveValue(child.forename);
  const list = page.locator('ng-select', { has: page.getByRole('combobox', { name: 'Way to school' }) });
  // Puts the top of the list 250 pixels above the lower edge. In a window 800 high, a list at 1000
  // is scrolled by 450 and ends up at 550.
  await list.evaluate((element) => scrollBy({ top: element.getBoundingClientRect().top - innerHeight + 250 }));
  // Measured after the scrolling, for the mouse is given bare coordinates. A locator's own click
  // would scroll and wait by itself and so hide the problem.
  const { x, y } = (await list.boundingBox())!;
  // A person's press lasts; meanwhile the page scrolls the field clear of the bar.
  await page.mouse.click(x + 20, y + 20, { delay: 60 });
  await expect(page.getByRole('option', { name: 'Cycles' })).toBeVisible();
});

test('a child moves house, and gets a linked and a new contact @phone', async ({ page, school }) => {
  const [child] = familyOf(school).children;
  await arrive(page, 'parent', UPDATE);
  await choosePerson(page, child);
  await expect(firstName(page)).toHaveValue(child.forename);
  await expect(button(page, 'Save')).toBeDisabled();

  await button(page, 'Move').click();
  const move = dialog(page, 'Move to a new address');
  await move.getByLabel('Postcode').fill('lk4 2pt');
  // The finder fails once. The dialog stays open with the postcode in it, so pressing Next again
  // is enough.
  school.refuse('Quorvel.DataCollectionAddressValidate', 'The finder is down.');
  await button(page, 'Next').click();
  await expect(page.getByText('The finder is down.')).toBeVisible();
  await button(page, 'Next').click();
  await choose(move, 'Address', '4 Orchard Rise, Larkfield, LK4 2PT');
  await choose(move, 'Who has moved?', 'Everyone at this address has moved');
  await button(page, 'Done').click();

  await button(page, 'Add contact details').click();
  // One contact can be linked, and the other choice is somebody new.
  await expect(page.getByRole('radio')).toHaveCount(2);
  await page.getByRole('radio', { name: 'Mrs Grace' }).check();
  await button(page, 'Next').click();
  await choose(dialog(page, 'Add contact'), 'Relationship', 'Grandparent');
  await button(page, 'Add').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await button(page, 'Add contact details').click();
  await page.getByRole('radio', { name: 'Someone else' }).check();
  await button(page, 'Next').click();
  const form = dialog(page, 'New contact');
  await choose(form, 'Title', 'Mr');
  await form.getByLabel('First name').fill('Tom');
  await form.getByLabel('Surname').fill('Reed');
  await choose(form, 'Gender', 'Male');
  await form.getByRole('button', { name: 'Add address' }).click();
  const address = dialog(page, 'Add address');
  // No address is picked for this postcode; the town is typed in by hand instead.
  await address.getByLabel('Postcode').fill('ZZ1 1ZZ');
  await page.keyboard.press('Enter');
  await address.getByLabel('Town').fill('Elmsworth');
  await choose(address, 'Location', 'Home');
  await button(page, 'Done').click();
  await form.getByRole('button', { name: 'Add new: Phone numbers' }).click();
  await dialog(page, 'Add contact details').getByRole('textbox').fill('07700 900999');
  await page.keyboard.press('Enter');
  await choose(form, 'Location: 07700 900999', 'Mobile');
  await choose(form, 'Relationship', 'Neighbour');
  await choose(form, 'Priority', '4');
  await form.getByRole('button', { name: 'Add', exact: true }).click();
  await choose(page, 'Way to school', 'Cycles');
  await button(page, 'Save').click();

  await expect(page.getByText('Waiting to be checked')).toHaveCount(4);
  const [change] = sent(school, 'DataCollectionSubmitLearner');
  // Exactly the changed fields besides the id: the name and the other untouched fields must be
  // missing.
  expect(Object.keys(change).sort()).toEqual(['addresses', 'family_contacts', 'learner_id', 'travel']);
  // The address arrives in the finder's spelling though the postcode was typed in small letters,
  // and "Everyone at this address" has become move_cohabitees.
  expect(change).toMatchObject({
    learner_id: child.id,
    travel: '2',
    addresses: [{ type: 'Home', house_number: '4', post_code: 'LK4 2PT', country_id: '1', move_cohabitees: true }],
  });
  // New contacts are added behind those the child already had, hence the last two. Grace is linked
  // by her id; Tom comes with all his details.
  expect((change['family_contacts'] as object[]).slice(-2)).toMatchObject([
    { id: '399001', forename: 'Grace', priority: 0, relationship: { id: '3', description: 'Grandparent' } },
    {
      forename: 'Tom',
      surname: 'Reed',
      title_id: '1',
      gender_id: '2',
      priority: 4,
      emails: [],
      telephones: [{ number: '07700 900999', location: 'Mobile' }],
      addresses: [{ type: 'Home', town: 'Elmsworth', post_code: '', country_id: '1' }],
    },
  ]);
});

test('edits are not lost without a question, nor to a person who fails to load', async ({ page, school }) => {
  const { parent, children } = familyOf(school);
  // Starting on another page gives history.back() somewhere to go within the app.
  await arrive(page, 'parent');
  await page.goto(UPDATE);
  await firstName(page).fill('Mimi');
  const close = () => page.locator('b-title').getByRole('button', { name: 'Close' }).click();
  // The event is sent to the link directly, so it does not matter whether something lies over the
  // menu.
  const byMenu = () => page.locator('m-site a:visible').first().dispatchEvent('click');
  // Four ways out, by button, menu, history and another person. Each has to ask, and No has to
  // leave the edit as it was.
  for (const leave of [
    close,
    byMenu,
    () => page.evaluate(() => history.back()),
    () => choosePerson(page, children[0]),
  ]) {
    await leave();
    await button(page, 'No').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(firstName(page)).toHaveValue('Mimi');
  }

  // The user agrees to drop the edits, but the child can't be loaded. The parent must then remain
  // the chosen person.
  school.refuse('Quorvel.DataCollectionValues', 'Try later.');
  await choosePerson(page, children[0]);
  await button(page, 'Yes').click();
  await expect(page.getByText('Try later.')).toBeVisible();
  await expect(page.locator('l-collection-users [aria-current]')).toContainText(parent.forename);
  // Closing asks once more: the Yes before did not cost the edits, because the change of person
  // failed.
  await close();
  await button(page, 'Yes').click();
  await expect(page).not.toHaveURL(/data-collection/);
  await expect(homeMenu(page)).toBeVisible();
});

test('of two people chosen one after the other the last one counts @phone', async ({ page, school }) => {
  const { children } = familyOf(school);
  await arrive(page, 'parent', UPDATE);
  await firstName(page).fill('Mimi');
  // Set only after the parent's own record has loaded, or that would be held back as well.
  const answer = await slowed(page, 'DataCollectionValues');
  await choosePerson(page, children[0]);
  await button(page, 'Yes').click();
  // The second child is chosen while the first is still loading. No question comes this time, as
  // the edits were already given up.
  await choosePerson(page, children[1]);
  // The first child's answer is let go after the second choice. Coming late, it must not replace
  // the newer child's name or heading.
  answer();
  await expect(firstName(page)).toHaveValue(children[1].forename);
  await expect(page.locator('.whose')).toHaveText(fullName(children[1]));
});

test('what was saved counts as loaded when the fresh values do not come', async ({ page, school }) => {
  await arrive(page, 'employee', UPDATE);
  await button(page, 'Add car').click();
  for (const [label, text] of Object.entries({ Model: 'Van', Colour: 'Red', Registration: 'LK1' })) {
    await dialog(page, 'Add car').getByLabel(label).fill(text);
  }
  await page.keyboard.press('Enter');
  // Without knowing what the school holds by now nothing is sent.
  school.refuse('Quorvel.DataCollectionValues', 'Come back.');
  // A save first asks for the school's present values. That call fails here, so the car may not be
  // sent.
  await button(page, 'Save').click();
  await expect(page.getByText('Come back.')).toBeVisible();
  expect(sent(school, 'DataCollectionSubmitEmployee')).toEqual([]);
  // A save asks for the values before sending and again afterwards. The delay of 0 lets the first
  // of these calls through, and the refusal meets the second.
  school.delay('Quorvel.DataCollectionValues', 0);
  school.refuse('Quorvel.DataCollectionValues', 'Try later.');
  await button(page, 'Save').click();
  await expect(page.getByText('Try later.')).toBeVisible();
  await expect(page.getByRole('cell', { name: 'Van' })).toBeVisible();
  // The car has been sent although the fresh values failed to come. Were it still taken for an
  // edit, another press would send it twice.
  await expect(button(page, 'Save')).toBeDisabled();
});

test('a second car joins the first that still waits, for as long as that is known', async ({ page, school }) => {
  const addCar = async (registration: string) => {
    await button(page, 'Add car').click();
    for (const [label, text] of Object.entries({ Model: 'Van', Colour: 'Red', Registration: registration })) {
      await dialog(page, 'Add car').getByLabel(label).fill(text);
    }
    await page.keyboard.press('Enter');
    await button(page, 'Save').click();
    // Both waits make sure that the save is over before the next step leaves the page or adds
    // another car.
    await expect(page.getByText('This is what you have sent.')).toBeVisible();
    await expect(button(page, 'Save')).toBeDisabled();
  };
  // Gives the registrations of each save, one list per call.
  const savedCars = () =>
    sent(school, 'DataCollectionSubmitEmployee').map(({ cars }) =>
      (cars as { registration: string }[]).map(({ registration }) => registration),
    );
  await arrive(page, 'employee', UPDATE);
  await addCar('LK1');
  // Only the part after the # changes, so the app keeps running and still knows what it has sent.
  await page.goto('/#!/noticeboard/list');
  await page.goto(UPDATE);
  await expect(page.getByRole('cell', { name: 'LK1', exact: true })).toBeVisible();
  await addCar('LK2');
  await expect.poll(savedCars).toHaveLength(2);
  const [first, second] = savedCars();
  // A save replaces the whole list of cars. If the first list ended with LK1, the second must end
  // with LK1 and LK2, or the first car would be lost.
  expect(second).toEqual([...first, 'LK2']);

  // A reload wipes what the app remembered. It can no longer show LK1, so it warns that a new
  // change replaces the waiting one.
  await page.reload();
  await expect(page.getByText('the new change replaces it')).toBeVisible();
  await expect(page.getByRole('cell', { name: 'LK1', exact: true })).toBeHidden();
});

test('the demo refuses a save in words, and the edits stay', async ({ page, school }) => {
  await page.goto('/#!/demo');
  await button(page, 'Parent demo').click();
  await homeMenu(page).waitFor();
  await page.goto(UPDATE);
  await firstName(page).fill('Mimi');
  await button(page, 'Save').click();
  await expect(page.locator('b-toast').getByText(/demo/i)).toBeVisible();
  await expect(firstName(page)).toHaveValue('Mimi');
  // The refusal comes from the demo itself; the server must not have been called at all.
  expect(sent(school, 'DataCollectionSubmitContact')).toEqual([]);
});

test('a child’s record is corrected by keyboard alone, and a week of meals must be whole', async ({ page, school }) => {
  const [child] = familyOf(school).children;
  const { fields } = deskOf(school.school).fileOf('learner', child);
  // Both days start without a meal, so a week with only Monday chosen is still incomplete.
  fields['weekly_meal_pattern'].data = ['Monday', 'Tuesday'].map((day_of_week) => ({ day_of_week }));
  const select = (name: string) => page.getByRole('combobox', { name, exact: true });
  await arrive(page, 'parent', UPDATE);
  await pressOn(page.locator('l-collection-users').getByRole('button', { name: child.forename }));
  await pressOn(button(page, 'Move'));
  // The line break stands for Enter, which sends the postcode off without a press on Next.
  await typeIn(page.getByLabel('Postcode'), 'LK4 2PT\n');
  await chooseByKeys(select('Address'), 'Flat 1');
  await chooseByKeys(select('Who has moved?'), 'Everyone');
  await pressOn(button(page, 'Done'));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await pressOn(
    page
      .locator('t-contact-details')
      .getByRole('button', { name: /^Remove/ })
      .first(),
  );
  await pressOn(page.getByRole('button', { name: 'Priority number up' }).first());
  await chooseByKeys(select('Monday'), 'Goes home');
  await chooseByKeys(select('Dietary needs'), 'No nuts');
  // Several needs can be chosen, as the two ids below show. Escape puts the list away before Save
  // is reached.
  await page.keyboard.press('Escape');
  await pressOn(button(page, 'Save'));
  await expect(page.getByText('Please choose a meal for every day of the week.')).toBeVisible();
  // The focus moves to the day that lacks a meal, so somebody without a mouse can go on right
  // there.
  await expect(select('Tuesday')).toBeFocused();
  await chooseByKeys(select('Tuesday'), 'Packed lunch');
  await pressOn(button(page, 'Save'));

  await expect(page.getByText('Waiting to be checked')).toHaveCount(6);
  const [change] = sent(school, 'DataCollectionSubmitLearner');
  // Removing the number is sent as an empty list, not by leaving the field out, which would mean
  // no change. The meals stand in the order of the days: 3 for Monday, 2 for Tuesday.
  expect(change).toMatchObject({
    addresses: [{ apartment: 'Flat 1', move_cohabitees: true }],
    telephones: [],
    weekly_meal_pattern: [{ meal_type_id: '3' }, { meal_type_id: '2' }],
    dietary_needs: [{ id: '1' }, { id: '5' }],
  });
  expect(change).toHaveProperty('family_contacts.0.priority', 2);
});

test('a new contact of whom only the number was entered is not dropped unasked', async ({ page, school }) => {
  await arrive(page, 'parent', UPDATE);
  await choosePerson(page, familyOf(school).children[0]);
  await button(page, 'Add contact details').click();
  await page.getByRole('radio', { name: 'Someone else' }).check();
  await button(page, 'Next').click();
  const form = dialog(page, 'New contact');
  await form.getByRole('button', { name: 'Add new: Phone numbers' }).click();
  await dialog(page, 'Add contact details').getByRole('textbox').fill('07700 900999');
  await page.keyboard.press('Enter');
  // The number has to be in the form before Escape, which then goes to the outer dialog and not to
  // the one for the number.
  await expect(form).toContainText('07700 900999');
  await page.keyboard.press('Escape');
  // All other fields are as they were, and yet the question must come: a number alone counts as
  // something entered.
  await button(page, 'No').click();
  await expect(form).toContainText('07700 900999');
});

test('Back closes a dialog of the form before it leaves the page', async ({ page }) => {
  // Two entries of the history are needed, the home page and then the form, for the second Back to
  // lead out of data collection.
  await arrive(page, 'parent');
  await page.goto(UPDATE);
  await button(page, 'Move').click();
  await expect(page.getByLabel('Postcode')).toBeVisible();
  // The open dialog takes up this Back, and the address stays. Nothing was edited, so the next one
  // leaves without a question.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL(/data-collection/);
  await page.goBack();
  await expect(page).not.toHaveURL(/data-collection/);
});

test('edits outlive turning the phone, and the back link asks first @phone-only', async ({ page, school }) => {
  await arrive(page, 'parent', UPDATE);
  await firstName(page).fill('Mimi');
  // At 844 pixels the list of people is drawn, at 390 the drop-down. Waiting for each makes sure
  // that the form really went through both layouts.
  await page.setViewportSize({ width: 844, height: 390 });
  await page.locator('l-collection-users').waitFor();
  await page.setViewportSize({ width: 390, height: 844 });
  await page.locator('b-collection-update pr-user-selector').waitFor();
  for (const leave of [() => button(page, 'Back').click(), () => choosePerson(page, familyOf(school).children[0])]) {
    await leave();
    await button(page, 'No').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(firstName(page)).toHaveValue('Mimi');
  }
  // The edit has survived both refusals to leave, so the question comes again, and this time Yes
  // gives it up.
  await button(page, 'Back').click();
  await button(page, 'Yes').click();
  await expect(page).not.toHaveURL(/data-collection/);
});
