/*
 * Walks through the demo in each of its three roles and checks that every menu item leads to a
 * page with known content and that the counts on cards and badges agree with the pages behind
 * them. MENUS drives the first group of tests: its outer keys pick the demo button, its inner keys
 * are the menu names expected, and its values are what each page has to show. Every test goes
 * through enter, which fixes the clock before the first page loads, since the expected dates hang
 * on NOW.
 */
import { followRequests, strayWords } from '../every-page/faults.ts';
import { type Page, expect, homeMenu, test } from '../journey.ts';
import { button, rows, switchChild } from '../schoolday/day.ts';

/** Nine days after the day for which the demo was written, and at another hour. */
const NOW = new Date(2026, 10, 18, 10, 15);

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/** Something that each item of a menu shows. */
const EVERYBODY = {
  Timetable: /Period 3\s*Now\s*Science\s*\(10X\/Sc\)\s*Lab 1\s*H Marsh/,
  Homework: /19\/11\/2026\s*Label a plant cell/,
  Calendar: 'Book fair',
  Noticeboard: 'Winter concert',
  Clubs: /Chess club.*3:15 pm Wednesday, 18 November/,
};
/**
 * Shared by Parent and Student. The dates and the 13 days hold for NOW alone, so whoever moves NOW
 * has to work them out again.
 */
const FAMILY = {
  ...EVERYBODY,
  Messages: /Today\s*Trip to the science museum/,
  Attendance: 'Geography',
  Achievement: 'Excellent work',
  Behaviour: 'Late to the lesson',
  Assessment: 'Autumn report',
  Exams: /Science starts in 13 days.*2 Dec 2026/,
  Documents: 'Autumn progress report',
  'Lunch account': 'Balance: £',
  Medical: 'Asthma',
  'Special needs': 'Isaac Osei',
  Contacts: 'Mrs Ama Osei',
  'Update details': '105 The Green',
};
/**
 * The inner keys are compared with the names found in the menu, so an item too many fails a test
 * just as a missing one does.
 */
const MENUS: Record<string, Record<string, string | RegExp>> = {
  Teacher: {
    ...EVERYBODY,
    Registers: '10X/Sc, Period 3',
    Messages: 'Mrs Ama Osei',
    Behaviour: 'Abdi Abdullahi',
    Marksheets: '10X/Sc autumn report',
    Learners: 'Abdi Abdullahi',
    Absences: /Year \d|\d+[AB]/,
    Detentions: /After school.*18\/11\/2026/,
    "Parents' evenings": /Progress evening.*25\/11\/2026/,
    Forms: /Trip to the science museum.*23\/11\/2026/,
    Profiles: 'Autumn reports',
    Callouts: 'Priya Menon',
    'Child protection': 'Sami Abdullahi',
    'Room bookings': 'Reading hour',
    Links: 'Larkfield library',
    'Update details': 'Helen Marsh',
    Analytics: 'Year 10',
    'Data updates': 'Isaac Osei',
    'Send documents': 'Abdi Abdullahi',
    'Medical tests': 'Isaac Osei',
  },
  Parent: {
    ...FAMILY,
    "Parents' evening": /Progress evening.*25\/11\/2026/,
    'Report absence': 'Isaac Osei',
    Forms: /Trip to the science museum.*23\/11\/2026/,
    Account: 'Year 10',
  },
  Student: { ...FAMILY, Forms: 'Project week', Links: 'Larkfield library', 'My account': 'Year 10' },
};

const main = (page: Page) => page.getByRole('main');

/**
 * The clock is set before the page is opened, so that its first reading of the time is NOW
 * already. Waiting for a link matters to callers that read the menu at once.
 */
async function enter(page: Page, role: string): Promise<void> {
  await page.clock.setSystemTime(NOW);
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  await expect(homeMenu(page).getByRole('link').first()).toBeVisible();
}

/**
 * The name is matched exactly inside the link, as a loose match for "Account" would find "Lunch
 * account" as well in the parent's menu.
 */
const itemOf = (page: Page, name: string) =>
  homeMenu(page)
    .getByRole('link')
    .filter({ has: page.getByText(name, { exact: true }) });

/**
 * Waits for the button that leads back, because a reading of the names before that could still get
 * the first half of the menu.
 */
async function turnToMore(page: Page): Promise<void> {
  await button(page, 'More').click();
  await expect(button(page, 'Main menu')).toBeVisible();
}

for (const [role, shown] of Object.entries(MENUS)) {
  test(`every item of the ${role} demo's menu has something to show`, async ({ page }) => {
    test.setTimeout(180_000);
    const settle = followRequests(page);
    await enter(page, role);
    const opened: string[] = [];
    for (const isMore of [false, true]) {
      if (isMore) await turnToMore(page);
      // The names are read once, without waiting, and each link is looked up anew by its name,
      // since opening an item changes the page.
      for (const name of await homeMenu(page).locator('a .m-site__item-name').allTextContents()) {
        await itemOf(page, name).click();
        // A soft check notes the failure and goes on, so one run tells of every item that is
        // empty.
        await expect.soft(main(page), name).toContainText(shown[name]);
        await settle();
        expect
          .soft([...(await strayWords(page)), ...(await page.locator('b-toast').allInnerTexts())], name)
          .toEqual([]);
        opened.push(name);
        // Messages is left by a Home button, the other items by a link in the menu. After either,
        // the loop doesn't press More again: the menu has to keep the half that it showed.
        if (name === 'Messages') await button(page, 'Home').first().click();
        else await homeMenu(page).getByRole('link', { name: 'Main menu' }).click();
        await expect(page).toHaveURL(/#!\/$/);
      }
    }
    // Both lists are sorted, as the order of the menu doesn't matter here. A name that was opened
    // twice would still fail.
    expect(opened.sort()).toEqual(Object.keys(shown).sort());
  });
}

for (const [role, lessons, unread, forms, toAnswer] of [
  ['Teacher', [/Science - 7Y\/Sc/], 3, 'forms/employee?page=personal', 1],
  // Of several children.
  ['Parent', [], 1, 'forms/list', 4],
  ['Student', [/Science - 10X\/Sc/, /Maths - 10X\/Ma/], 1, 'forms/list', 1],
] as const) {
  test(`the ${role} demo's cards and badges count what its pages list`, async ({ page }) => {
    await enter(page, role);
    // Without a plural ending the text fits both "1 new message" and "3 new messages".
    await expect(page.locator('pr-messages')).toContainText(`${unread} new message`);
    // A list of patterns also fixes the number and order of the cards. The parent's empty list
    // means that no lesson is visible.
    await expect(page.locator('pr-lesson').filter({ visible: true })).toHaveText(lessons);
    await turnToMore(page);
    await expect(itemOf(page, 'Forms').locator('.m-site__counter')).toHaveText(String(toAnswer));
    await page.goto(`/#!/${forms}`);
    await expect(rows(page).filter({ hasText: 'No answer yet' })).toHaveCount(toAnswer);
    // A wide mailbox opens its first message, and so reads it.
    await page.setViewportSize({ width: 390, height: 844 });
    await page.goto('/#!/communicator/mailbox');
    await expect(main(page).getByText('Not read yet')).toHaveCount(unread);
  });
}

test("each child of the demo's parent has records of their own", async ({ page }) => {
  await enter(page, 'Parent');
  await switchChild(page, false, 'Isaac', 'Amara');
  for (const address of ['timetable/list', 'homework/list', 'behaviour/summary/points/achievement']) {
    await page.goto(`/#!/${address}`);
    await expect(page).toHaveURL(new RegExp(address));
    await expect(rows(page).first(), address).toContainText(/8[XY]\//);
    // Comes after the check of the first row, because on a page that is still empty it would pass
    // at once. Before the switch the parent's timetable has 10X/Sc.
    await expect(main(page)).not.toContainText('10X/');
  }
});
