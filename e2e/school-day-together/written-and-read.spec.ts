/*
 * Plays one school morning with four people signed in at once, to show that what a parent and a
 * teacher write turns up for the others. The steps lean on each other and have to run in this
 * order: first the parent's report, then the two registers, then what the learner and the parent
 * read of them. The numbers of the overviews are read before anything is written and once more at
 * the end, so the test compares growth and needs no fixed totals. The helpers at the top find rows
 * by their text and are shared between the steps.
 */
import { report, tick, update } from '../analytics/overview-page.ts';
import { choose, fillBehaviour, form } from '../behaviour/record-form.ts';
import { MAILBOX } from '../communicator/mailbox.ts';
import { LIST, dialog, fill } from '../homework/homework-page.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { field, lesson, save, toSummary } from '../registers/register-page.ts';
import { ABSENCES, REPORT, fillReport } from '../schoolday/absence-pages.ts';
import { button, onMonday, rows, seeToast, switchChild } from '../schoolday/day.ts';

onMonday();

const TODAY = '/#!/attendance/list?page=attendance-today';
const POINTS = '/#!/behaviour/summary/points/behaviour';
const HOMEWORK = 'Leaves of the park';

const row = (page: Page, text: string | RegExp) => rows(page).filter({ hasText: text });
const records = (page: Page) => page.locator('l-student-summary tbody tr');
/**
 * The journey takes place on 9 November 2026, so this finds what was recorded on that very day.
 */
const todaysRecord = (page: Page) => records(page).filter({ hasText: '09/11/2026' });
const inRegister = (page: Page, child: string) => page.locator('.l-register__trow', { hasText: `Osei ${child}` });

/** Everybody is present but for one child. */
async function markAll(page: Page, child: string, code: string): Promise<void> {
  await page.getByRole('button', { name: 'Mark everyone' }).click();
  await page.getByRole('button', { name: 'Present in the morning' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const mark = inRegister(page, child).locator('.l-add-marks__input');
  // The slash shows that the mark for everybody has arrived in this child's field. Filling it
  // sooner could let that mark overwrite the child's own code.
  await expect(mark).toHaveValue('/');
  await mark.fill(code);
  await expect(mark).toHaveValue(code);
}

async function saveRegister(page: Page): Promise<void> {
  await toSummary(page).click();
  await save(page).click();
  await seeToast(page, 'Register saved');
}

/** What the overviews say of the two children's years. */
async function readOverviews(page: Page) {
  // Takes the digits at the very end, so a text like 'Year 10 14' gives 14 and not 10. A text that
  // ends otherwise has no match, and the test fails there with an error.
  const lastNumber = (text: string | null) => Number(/(\d+)\s*$/.exec(text!)![1]);
  const byYear = async (id: string, heading: string) => {
    await page.goto(report(id));
    await page.getByRole('heading', { name: heading }).waitFor();
    await tick(page, 'groupBy', 'Year Group');
    await update(page);
  };
  await byYear('behaviouroverview', 'Behaviour overview');
  const points = lastNumber(await page.locator('b-chart li', { hasText: 'Year 10' }).textContent());

  await byYear('attendancestatutoryoverview', 'Statutory attendance overview');
  // Cells count from zero, so this is the second cell of the row.
  const absent = Number(await row(page, 'Year 7').getByRole('cell').nth(1).textContent());

  await page.goto(report('homeworkoverview'));
  const science = page.getByRole('group', { name: 'Year 10' }).getByRole('button', { name: 'Science' });
  return { points, absent, homework: lastNumber(await science.textContent()) };
}

async function expectIsaacsDay(page: Page): Promise<void> {
  await page.goto(TODAY);
  await expect(row(page, 'Period 3')).toContainText('Late');
  await page.goto(LIST);
  await expect(row(page, HOMEWORK)).toContainText('10X/Sc');
  await page.goto(POINTS);
  await expect(todaysRecord(page)).toContainText(/Disturbing the lesson.*2/);
  await button(page, 'Detentions').click();
  await expect(todaysRecord(page)).toContainText('After school');
}

test('what a parent and a teacher write in a morning reaches the office, the family and the overviews', async ({
  page: teacher,
  alsoArrive,
}) => {
  test.setTimeout(240_000);
  await arrive(teacher, 'employee');
  const office = await alsoArrive('headofyear', ABSENCES);
  const parent = await alsoArrive('parent', REPORT);
  const learner = await alsoArrive('learner', LIST);
  // Has to come before the first report or mark, since the last step adds 2, 2 and 1 to these
  // numbers.
  const before = await readOverviews(teacher);
  const kofi = row(office, 'Kofi Osei');

  await test.step('a parent reports an absence, and the office and the tutor see it', async () => {
    // A first row proves that the list has loaded. Without it the count of zero below would also
    // hold for a page that is still empty.
    await expect(rows(office).first()).toBeVisible();
    await expect(kofi).toHaveCount(0);
    await switchChild(parent, false, 'Isaac', 'Kofi');
    await fillReport(parent);
    await button(parent, 'Send').click();
    await seeToast(parent, 'absence is reported');
    await expect(parent).not.toHaveURL(/absence/);

    await button(office, 'Refresh').click();
    await expect(kofi).toContainText('Reported by Ama Osei: A high temperature');
    await teacher.goto(MAILBOX);
    await expect(teacher.locator('l-messages')).toContainText('Absence of Kofi Osei');
  });

  await test.step('the tutor marks him ill, and the office and the parent see the mark', async () => {
    await teacher.goto('/#!/registers');
    await lesson(teacher, '7A, Morning').click();
    await markAll(teacher, 'Kofi', 'I');
    // A classmate is at the doctor's, which makes two who are absent.
    await expect(field(teacher, 4)).toHaveValue('M');
    await saveRegister(teacher);

    await button(office, 'Refresh').click();
    await expect(kofi.getByRole('cell', { name: 'I', exact: true })).toHaveCount(1);
    await parent.goto(TODAY);
    await expect(row(parent, 'Morning')).toContainText('Ill');
  });

  await test.step('the teacher takes a register, and gives homework, points and a detention from it', async () => {
    await lesson(teacher, '10X/Sc, Period 3').click();
    await markAll(teacher, 'Isaac', 'L');
    await inRegister(teacher, 'Isaac')
      .getByRole('button', { name: /^Select / })
      .click();
    const buttons = teacher.locator('register-buttons');

    await buttons.getByRole('button', { name: 'Homework' }).click();
    const homework = dialog(teacher, 'Add homework');
    await fill(homework, HOMEWORK);
    await homework.getByRole('button', { name: 'Add homework' }).click();
    await expect(homework).toBeHidden();

    await buttons.getByRole('button', { name: 'Behaviour' }).click();
    await fillBehaviour(teacher, 'Disturbing');
    await choose(form(teacher), 'Detention', 'After school');
    await button(teacher, 'Save behaviour').click();
    await expect(buttons.getByRole('button', { name: 'Behaviour' })).toBeDisabled();
    await saveRegister(teacher);
  });

  await test.step('the learner finds them', () => expectIsaacsDay(learner));

  await test.step('the parent finds them for that child, and not for his sister', async () => {
    await switchChild(parent, false, 'Kofi', 'Isaac');
    await expect(row(parent, 'Morning')).toContainText('Present');
    await expectIsaacsDay(parent);

    await parent.goto(LIST);
    await expect(row(parent, HOMEWORK)).toBeVisible();
    await switchChild(parent, false, 'Isaac', 'Amara');
    // Waits for a class such as 8X or 8Y in the first row. The check for no homework would
    // otherwise pass while the list is still loading.
    await expect(rows(parent).first()).toContainText(/8[XY]\//);
    await expect(row(parent, HOMEWORK)).toHaveCount(0);
    await parent.goto(POINTS);
    // Her four records have to be on the page before it means anything that none of them is from
    // today. The lunchtime detention below serves the same end.
    await expect(records(parent)).toHaveCount(4);
    await expect(todaysRecord(parent)).toHaveCount(0);
    await button(parent, 'Detentions').click();
    await expect(row(parent, 'Lunchtime').first()).toBeVisible();
    await expect(todaysRecord(parent)).toHaveCount(0);
  });

  await test.step('the detention lists him, and the overviews count it all', async () => {
    await teacher.goto('/#!/detentions/sessions');
    await row(teacher, 'After school').first().getByRole('link').first().click();
    await expect(row(teacher, 'Osei, Isaac')).toContainText('Disturbing the lesson');
    // Isaac's behaviour counts 2 points. Kofi and the classmate at the doctor's make 2 absences in
    // Year 7, and Isaac's class has 1 more homework. From 10, 5 and 3, say, the numbers would go
    // to 12, 7 and 4.
    expect(await readOverviews(teacher)).toEqual({
      points: before.points + 2,
      absent: before.absent + 2,
      homework: before.homework + 1,
    });
  });
});
