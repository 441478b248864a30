/*
 * Times sorting a list of 300 homework, opening the learners of one, a key in its form, and the
 * longest block of the page while a 25 MB file is sent. The school's homework and the account's
 * size limit are changed before the page arrives. The steps then run on one page in a fixed order:
 * the list must be free of dialogs before a homework is edited, and the upload ends the edit that
 * the keys were typed in.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Locator } from '@playwright/test';
import { addDays, dateText } from '../../../demo-school/dates.ts';
import { demoBody } from '../../../demo-school/demo-files.ts';
import { homeworkOf, notStarted } from '../../../demo-school/homework/set-homework.ts';
import type { School } from '../../../demo-school/school.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick, timeUntil } from '../timing.ts';

const ROUNDS = 7;
const MEGABYTE = 1024 * 1024;

/** A teacher's 300 homework for 30 learners each, in a school of 2,000. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  setMuch(server.school);
  // The invented school allows less than this scenario sends.
  const account = JSON.stringify({
    ...demoBody({ method: 'Quorvel.LoginContext' }, server.school),
    written: undefined,
  });
  // The limit is replaced in the JSON text, wherever it is nested. It becomes 31,457,280 bytes,
  // which leaves room for the file of 26,214,400.
  const generous = account.replace(/"max_attachment_size":\d+/, `"max_attachment_size":${30 * MEGABYTE}`);
  server.answer('Quorvel.LoginContext', JSON.parse(generous), { lasting: true });
  const page = await stage.arrive(server, 'employee', '/#!/homework/list');
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
  await button('Name').waitFor();
  // The pause lets the work of the previous act die down, so that it does not fall into the next
  // measurement.
  const afterPause = (measure: () => Promise<number>) => page.waitForTimeout(800).then(measure);

  // Even rounds sort by due date and odd ones by name, so each click asks for a different order.
  const sorts = await rounds(ROUNDS, (round) => afterPause(() => timeOfClick(button(round % 2 ? 'Name' : 'Due date'))));
  const openings = await rounds(ROUNDS, async () => {
    const taken = await afterPause(() =>
      timeUntil(
        page,
        () => document.querySelector<HTMLElement>('.learners button')!.click(),
        () => !!document.querySelector('t-homework-learners tbody tr'),
      ),
    );
    await button('OK').click();
    return taken;
  });

  await button(/^Edit/).click();
  const keys = await rounds(ROUNDS, () => afterPause(() => timeOfKey(page.getByLabel('Title'))));

  // A file that is handed over as bytes is decoded in the slowed page, for longer than anybody waits.
  const folder = mkdtempSync(join(tmpdir(), 'homework-'));
  // The browser reads the file from its path during the upload, so the folder stays until the
  // process ends.
  process.once('exit', () => rmSync(folder, { recursive: true }));
  const file = join(folder, 'Film.mp4');
  writeFileSync(file, Buffer.alloc(25 * MEGABYTE, 'film'));
  await page.locator('[type=file]').setInputFiles(file);
  await button('Update homework').click();
  await page.getByRole('progressbar', { name: 'Film.mp4' }).waitFor();
  const longest = await page.evaluate(async () => {
    // Stays 0 if nothing blocks the page for long, since the browser reports only tasks over 50
    // ms.
    let longest = 0;
    const observer = new PerformanceObserver((list) => {
      longest = Math.max(longest, ...list.getEntries().map(({ duration }) => duration));
    });
    observer.observe({ type: 'longtask' });
    // The form holds an inert part while it is sending; a look every 100 ms adds hardly any work
    // of its own.
    while (document.querySelector('f-add-homework [inert]')) await new Promise((done) => setTimeout(done, 100));
    return longest;
  });
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  return [
    time('Sort', sorts, 50),
    time('Open the learners', openings, 50),
    time('Key in the form', keys, 50),
    time('25 MB: longest step over 50 ms', [longest], 50),
  ];
};

function setMuch(school: School): void {
  const all = homeworkOf(school);
  const [first] = all;
  // As 7 and 300 share no factor, each exercise number occurs once, in mixed order: place 43 gives
  // 301 % 300 = 1. Neighbouring homework share 24 of their 30 learners, and the last slice, 1794
  // to 1824, still lies within the 2,000.
  const many = Array.from({ length: 300 }, (_, place) => ({
    ...first,
    id: String(10_000 + place),
    activity: `Exercise ${(place * 7) % 300}`,
    due_date: dateText(addDays(school.now(), place % 60)),
    learners: school.learners.slice(place * 6, place * 6 + 30).map(({ id }) => notStarted(id)),
  }));
  // The array is refilled in place, because the school holds this very array and a new one would
  // not reach it.
  all.splice(0, all.length, ...many);
}

function timeOfKey(field: Locator): Promise<number> {
  return field.evaluate(
    (input: HTMLInputElement) =>
      new Promise<number>((done) => {
        const start = performance.now();
        input.dispatchEvent(new KeyboardEvent('keydown', { key: 'a', bubbles: true }));
        input.value += 'a';
        input.dispatchEvent(new Event('input', { bubbles: true }));
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
      }),
  );
}
