/*
 * Holds, for the items of the teacher's menu, the steps that begin some work and stop before it is
 * saved or sent. A caller opens the page first, then looks up the function by the item's name and
 * awaits it. The helpers check for emptiness before or just after they act, so that running a
 * function also proves that nothing was carried over from an earlier page. What is left differs:
 * ticked learners, typed text, a file, an open dialog, or only the switch to a colleague.
 */
import { type Learner, type School, fullName } from '../../demo-school/school.ts';
import { report, toggleFilters } from '../analytics/overview-page.ts';
import { switchTeacher } from '../choose.ts';
import { candidates, choice, editor, kind, picker } from '../communicator/writing.ts';
import { button, dialog, shortFile } from '../homework/homework-page.ts';
import { type Page, expect } from '../journey.ts';
import { lesson, row } from '../registers/register-page.ts';

/**
 * The same colleague is used for switching and for recognising calls made in that name on later
 * pages, so both must go through here.
 */
export const colleagueOf = (school: School) => school.employees[1];

/** Ticks the first learner of a picker or a search, who must then be the only one. */
export async function pickFirstLearner(page: Page, school: School): Promise<Learner> {
  const first = page.locator('b-student-select').first();
  // `check` does nothing to a box that is ticked already, so a tick left from before would go
  // unnoticed without this.
  await expect(first.getByRole('checkbox')).not.toBeChecked();
  await first.getByRole('checkbox').check();
  // The end of the pattern matters: ": 1" passes, while ": 2" and ": 12" do not. A learner ticked
  // further down the list would show here.
  await expect(page.getByText(/Learners selected: \d+/).last()).toHaveText(/: 1\s*$/);
  // The locator is looked up anew, so this reads the row that stands first after the tick. Its
  // text must equal `fullName` exactly for the learner to be found.
  const name = await first.locator('bdi').first().innerText();
  return school.learners.find((learner) => fullName(learner) === name)!;
}

/** Adds a file to the open form, which must then be its only one. */
async function attach(page: Page, name: string): Promise<void> {
  await page.locator('[type=file]').setInputFiles({ ...shortFile, name: `Left in ${name}.txt` });
  // A list of one pattern demands exactly one match. With "a message", a "Left in homework.txt"
  // still in the form would make two and fail.
  await expect(page.getByText(/Left in .*\.txt/)).toHaveText([new RegExp(name)]);
}

async function switchToColleague(page: Page, school: School): Promise<void> {
  // Must come before the switch, since afterwards a colleague kept from another page would look
  // the same as one just chosen.
  await expect(page.locator('pr-switch')).not.toContainText(fullName(colleagueOf(school)));
  await switchTeacher(page, fullName(colleagueOf(school)));
}

async function openDialog(page: Page, name: string): Promise<void> {
  await button(page, name).click();
  await expect(page.getByRole('dialog')).toBeVisible();
}

/** By the item of the menu: work that is begun on its page and left lying. Each finds its own place empty first. */
export const leavings: Record<string, (page: Page, school: School) => Promise<unknown>> = {
  async Registers(page) {
    await lesson(page, '10X/Sc, Period 3').click();
    const homework = button(page.getByRole('main'), 'Homework');
    // The button stays disabled while no learner is ticked, so this shows that the register has
    // kept no selection.
    await expect(homework).toBeDisabled();
    await row(page, 1)
      .getByRole('button', { name: /^Select / })
      .click();
    await homework.click();
    await attach(page, 'a register');
  },
  async Timetable(page, school) {
    await switchToColleague(page, school);
    await expect(button(page, `Remove ${fullName(colleagueOf(school))}`)).toBeVisible();
  },
  async Messages(page, school) {
    await button(page, 'New message').click();
    await pickFirstLearner(page, school);
    await button(picker(page), 'Next').click();
    await kind(page, 'Learners').click();
    await candidates(page).getByRole('checkbox').check();
    await button(choice(page), 'Next').click();
    // `fill` replaces what is there, so an old draft has to be looked for before it.
    await expect(editor(page)).toHaveText('');
    await editor(page).fill('Half a thought');
    await attach(page, 'a message');
  },
  async Homework(page, school) {
    await switchToColleague(page, school);
    const { name } = school.classes.find(({ teacherId }) => teacherId === colleagueOf(school).id)!;
    // The colleague's class on the page shows that the switch has taken effect; adding homework
    // sooner could still concern the teacher's own classes.
    await expect(page.getByRole('main')).toContainText(name);
    await button(page, 'Add homework').click();
    await pickFirstLearner(page, school);
    await button(page.getByRole('dialog'), 'Next').click();
    await attach(page, 'homework');
  },
  async Behaviour(page, school) {
    await page.locator('pick-buttons').getByRole('button', { name: 'achievement' }).click();
    await pickFirstLearner(page, school);
  },
  // The dialog is left open. `openDialog` expects a single one, so another that was still open
  // would fail it.
  Calendar: (page) => openDialog(page, 'Add event'),
  async Noticeboard(page) {
    await page.goto('/#!/noticeboard/documents');
    await openDialog(page, 'New document');
    await attach(page, 'the noticeboard');
  },
  async Learners(page) {
    await page.getByRole('button', { name: 'Settings' }).click();
    await openDialog(page, 'Manage groups');
  },
  Absences: (page) => openDialog(page, 'Amara Osei'),
  Detentions: (page) => openDialog(page, 'Add detention'),
  "Parents' evenings": (page) => openDialog(page, 'Add event'),
  async Clubs(page, school) {
    await page.getByRole('link', { name: 'Create' }).click();
    await pickFirstLearner(page, school);
    await button(page, 'Next').click();
    await expect(dialog(page, 'Club')).toBeVisible();
  },
  async Forms(page, school) {
    await switchToColleague(page, school);
    // Nothing is typed here: the work left lying is the switch itself, and this waits until the
    // colleague's forms have come.
    await expect(page.getByRole('main')).toContainText('Training day');
  },
  Callouts: async (page) => {
    await button(page, 'Sent callouts').click();
    await openDialog(page, 'New');
  },
  async 'Child protection'(page, school) {
    await button(page, 'New referral').click();
    await pickFirstLearner(page, school);
  },
  async Analytics(page, school) {
    await page.goto(report('behaviouroverview'));
    await page.getByRole('heading', { name: 'Behaviour overview' }).waitFor();
    // The learners are chosen inside the report's filters, which have to be opened first.
    await toggleFilters(page);
    await page.getByRole('combobox', { name: 'Learners' }).click();
    await pickFirstLearner(page, school);
  },
  'Send documents': pickFirstLearner,
  async 'Medical tests'(page, school) {
    await button(page, /allocate/i).click();
    await pickFirstLearner(page, school);
  },
};
