/*
 * Follows a message to the parents of 2,000 learners through its steps: listing the parents,
 * ticking one and all, changing the channel, and typing in a long mail. Each step works on what
 * the one before it leaves open, so their order is fixed. The two functions at the end take their
 * times inside the page, which keeps the test runner's own delays out of them.
 */
import type { Page } from '@playwright/test';
import { button, candidates, choice, editor, kind, openSelect, picker } from '../../../e2e/communicator/writing.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const ROUNDS = 7;

/** A message to the parents of 2,000 learners: their table, ticks, the channel, and typing in a mail of 200 kB. */
export const scenario: Scenario = async (stage) => {
  const page = await stage.arrive(await stage.openSchool({ learners: 2000 }), 'employee', '/#!/communicator/mailbox');
  const afterPause = (measure: () => Promise<number>) => page.waitForTimeout(800).then(measure);

  await button(page, 'New message').click();
  await picker(page).getByLabel('Select all').click();
  const tables = await rounds(ROUNDS, async (round) => {
    // From the second round on, the table is already open, so the way back to the picker comes
    // first.
    if (round) await choice(page).locator('.modal__foot').getByRole('button', { name: 'Back' }).click();
    await button(picker(page), 'Next').click();
    await kind(page, 'Parents').waitFor();
    return afterPause(() => listParents(page));
  });
  const ticks = await rounds(ROUNDS, () =>
    afterPause(() => timeOfClick(candidates(page).getByRole('checkbox').first())),
  );
  const allTicks = await rounds(ROUNDS, () => afterPause(() => timeOfClick(choice(page).getByLabel('Select all'))));
  const channels = await rounds(ROUNDS, async (round) => {
    // The list of channels is opened before the pause, so only the choice itself is timed. The
    // rounds alternate between two channels, and each one makes a change.
    await openSelect(choice(page), 'Send as');
    return afterPause(() =>
      timeOfClick(page.getByRole('option', { name: round % 2 ? 'Email' : 'Text message', exact: true })),
    );
  });

  await button(choice(page), 'Next').click();
  await editor(page).click();
  await editor(page).evaluate((text) => {
    // One sentence has 53 characters of markup and text; eight of them in a paragraph make 431,
    // and 470 paragraphs about 202,600.
    text.innerHTML = `<p>${'The coach leaves at <b>nine</b> from the front gate. '.repeat(8)}</p>`.repeat(470);
    // Puts the caret at the very start of the text, so every key has the whole mail behind it.
    getSelection()!.collapse(text.firstChild!.firstChild, 0);
  });
  const keys = await rounds(ROUNDS, () => afterPause(() => timeOfKey(page)));
  return [
    time('Answer to drawn table of all parents', tables, 100),
    time('Tick', ticks, 50),
    time('Tick all', allTicks, 50),
    time('Change of channel', channels, 50),
    time('Keystroke in a mail of 200 kB', keys, 50),
  ];
};

/** Milliseconds from the answer with the parents until their rows are on the screen. */
function listParents(page: Page): Promise<number> {
  return kind(page, 'Parents').evaluate(async (parents: HTMLElement) => {
    performance.clearResourceTimings();
    const rows = document.querySelector('t-select-recipients tbody')!;
    // Watches before the click, so that rows drawn at once are not missed.
    const drawn = new Promise((done) => new MutationObserver(done).observe(rows, { childList: true }));
    parents.click();
    await drawn;
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
    // The entries were cleared just before the click, so the first one is taken as the answer with
    // the parents.
    const [answer] = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return performance.now() - answer.responseEnd;
  });
}

async function timeOfKey(page: Page): Promise<number> {
  // The object keeps the promise from being awaited before the key is pressed.
  const watch = await editor(page).evaluateHandle((text) => ({
    time: new Promise<number>((done) => {
      const onKey = ({ timeStamp }: Event) =>
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - timeStamp)));
      text.addEventListener('beforeinput', onKey, { once: true });
    }),
  }));
  await page.keyboard.press('a');
  return watch.evaluate(({ time }) => time);
}
