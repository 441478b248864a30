import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { ADDING } from '../marked-methods.ts';

/** Milliseconds after whatever is done in haste, until the school answers. */
const SLOW = 100;
/** Milliseconds between the two clicks of a double click. */
const DOUBLE_CLICK = 90;
const WORDS = 'Abc';

const dialogs = (page: Page) => page.getByRole('dialog');

interface Action {
  /** Those that only differ by the name of their row are one. */
  words: string;
  middle: [x: number, y: number];
}

function nextAction(page: Page, tried: string[]): Promise<Action | null> {
  return page.evaluate((tried) => {
    for (const button of document.querySelectorAll<HTMLButtonElement>('page-frame button:is(.button, .icon-button)')) {
      const words = (button.ariaLabel ?? button.innerText).trim().split(/[:(\n]/)[0];
      const isAtRest = button.matches(':disabled, [aria-disabled="true"], [closePage]') || !button.checkVisibility();
      if (isAtRest || tried.includes(words)) continue;
      button.scrollIntoView({ block: 'center', behavior: 'instant' });
      const { x, y, width, height } = button.getBoundingClientRect();
      const middle: Action['middle'] = [x + width / 2, y + height / 2];
      // In the mood with long texts, some lie under a bar.
      if (button.contains(document.elementFromPoint(...middle))) return { words, middle };
    }
    return null;
  }, tried);
}

/** As a hand does it: the second click hits whatever lies there by then. */
async function pressTwice(page: Page, { middle }: Action): Promise<void> {
  await page.mouse.click(...middle);
  await page.waitForTimeout(DOUBLE_CLICK);
  // `click` would add a first click of its own, which presses whatever is new there.
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
}

/** Puts the cursor into a text of the top dialog that is there to be kept; a search is not. */
function enterText(page: Page): Promise<boolean> {
  return dialogs(page)
    .last()
    .evaluate((dialog) => {
      const texts = 'textarea, [contenteditable="true"], input:is([type="text"], :not([type]))';
      const field = [...dialog.querySelectorAll<HTMLElement>(texts)].find((text) => {
        if (text.matches('[readonly], :disabled, [role="combobox"], [role="search"] *')) return false;
        text.scrollIntoView({ block: 'center', behavior: 'instant' });
        const { x, y, width, height } = text.getBoundingClientRect();
        return text.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      });
      field?.focus();
      return !!field;
    });
}

/** The school answers a moment after all of it is done, however slow the browser is. */
async function beforeAnswers(school: SchoolServer, done: Promise<unknown>): Promise<void> {
  school.busyUntil = Promise.allSettled([done]).then(() => sleep(SLOW));
  await done;
}

/** The page keeps what a dialog of its own was told, and asks before it is left. */
const holdsWork = (page: Page) =>
  page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));

/** Opens an address while the school is slow, and goes home before its answers come. */
export async function leaveEarly(
  page: Page,
  school: SchoolServer,
  settle: () => Promise<void>,
  address: string,
): Promise<string[]> {
  const hurry = async () => {
    await page.goto(address);
    await page.waitForTimeout(SLOW);
    await page.goto('/#!/');
  };
  await beforeAnswers(school, hurry()).then(settle);
  return page.url().endsWith('#!/') ? [] : ['comes back after it was left'];
}

/** Presses each action of a page twice while the school is slow, writes in the dialog that opens, and turns it down. */
export async function tryInHaste(
  page: Page,
  school: SchoolServer,
  settle: () => Promise<void>,
  openAgain: () => Promise<unknown>,
): Promise<string[]> {
  const faults: string[] = [];
  const tried: string[] = [];
  const address = page.url();
  // In a mood of the school, the way to a later step can end in a dialog.
  if (await dialogs(page).count()) return faults;
  for (let action = await nextAction(page, tried); action !== null; action = await nextAction(page, tried)) {
    const { words } = action;
    tried.push(words);
    const note = (fault: string) => faults.push(`"${words}" ${fault}`);
    const before = school.calls.length;
    await beforeAnswers(school, pressTwice(page, action)).then(settle);

    const open = await dialogs(page).count();
    if (open > 1) note('pressed twice opens two dialogs');
    // What a dialog reads may be asked for again: its last reply counts.
    const answered = school.calls.slice(before);
    const calls = answered.map(({ method, params }) => `${method} ${JSON.stringify(params)}`);
    const repeated = calls.find((call, place) => {
      const first = calls.indexOf(call);
      // A list may be read before something is sent, and after it.
      return first < place && !answered.slice(first + 1, place).some(({ method }) => ADDING.includes(method));
    });
    if (repeated && !open) note(`pressed twice sends ${repeated.slice(0, 100)} twice`);
    if (open && (await enterText(page))) {
      await page.keyboard.type(WORDS);
      await page.keyboard.press('Escape');
      await settle();
      if ((await dialogs(page).count()) > open)
        await dialogs(page).last().getByRole('button', { name: 'Yes' }).click().then(settle);
      else if (!(await holdsWork(page))) note('opens a dialog that loses words on Escape without a question');
    }
    for (let left = open; left > 0 && (await dialogs(page).count()); left--) {
      await page.keyboard.press('Escape');
      await settle();
    }
    if (page.url() !== address || (await dialogs(page).count())) await openAgain();
  }
  return faults;
}
