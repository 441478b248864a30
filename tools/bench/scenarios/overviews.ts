/*
 * Times two acts on the behaviour overview: opening the optional filters with 300 staff and 60
 * forms to choose from, and a tap on a chart of 30 lines over 52 weeks. The lists are filled up
 * before the page is opened. The chart's answer is set only after the filters are timed, and must
 * be in place before Update asks for it.
 */
import type { Page } from '@playwright/test';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

/**
 * A length below zero gives an empty array, so a school that already has enough staff or forms
 * gets no more.
 */
const many = <T>(length: number, make: (index: number) => T) => Array.from({ length }, (_, index) => make(index));

/** The behaviour overview of a large school: 300 staff and 60 forms to choose from, and 30 lines over 52 weeks. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool();
  const { employees, forms } = server.school;
  employees.push(
    ...many(300 - employees.length, (n) => ({ ...employees[1], id: `${90_000 + n}`, surname: `No. ${n}` })),
  );
  forms.push(...many(60 - forms.length, (n) => ({ ...forms[0], id: `${90_000 + n}`, name: `Form ${n}` })));
  const page = await stage.arrive(server, 'employee', '/#!/analytics/behaviouroverview');

  const openings = await rounds(7, async () => {
    const opening = await timeOfClick(page.getByRole('button', { name: 'More filters' }));
    await page.getByRole('button', { name: 'Apply' }).click();
    await page.waitForTimeout(500);
    return opening;
  });

  const line_graph = {
    labels: many(52, (week) => `Week ${week + 1}`),
    datasets: many(30, (line) => ({ label: `Form ${line}`, data: many(52, (week) => (line * 7 + week * line) % 40) })),
  };
  server.answer('Quorvel.BehaviourIncidentOverview', { jsonrpc: '2.0', result: { success: true, line_graph } });
  await page.locator('b-select:has([name=groupBy])').click();
  await page.getByRole('option', { name: 'Week' }).click();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Update' }).click();
  await page.locator('canvas').waitFor();
  const taps = await rounds(7, async (round) => {
    await page.waitForTimeout(1000);
    // The taps move from 0.2 to 0.7 of the width, so each should meet another week than the one
    // before.
    return tap(page, 0.2 + round / 12);
  });
  return [time('Opening the optional filters', openings, 50), time('A tap on the lines', taps, 50)];
};

/** Milliseconds from a tap at this share of the chart's width until its details are on the screen. */
function tap(page: Page, share: number): Promise<number> {
  return page.locator('canvas').evaluate(async (canvas, across) => {
    const title = () => document.querySelector('b-analytics-chart h3')?.textContent;
    const before = title();
    const { x, y, width, height } = canvas.getBoundingClientRect();
    const start = performance.now();
    canvas.dispatchEvent(new MouseEvent('click', { clientX: x + width * across, clientY: y + height * 0.6 }));
    // Only a changed title ends the wait, so a tap must never hit the details that are already
    // shown.
    while (title() === before) await new Promise(requestAnimationFrame);
    // The loop goes on within a frame; this timeout lets that frame be drawn before the clock is
    // read.
    await new Promise((done) => setTimeout(done));
    return performance.now() - start;
  }, share);
}
