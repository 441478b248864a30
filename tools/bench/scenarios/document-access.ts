/*
 * Has the access report drawn again and again with new answers, then scrolls the last one. Each
 * round puts its number into the documents' text, and update waits for that text, so the previous
 * report cannot be taken for the new one.
 */
import type { Page } from '@playwright/test';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds } from '../timing.ts';

const LEARNERS = 300;

/** The access report on 300 learners with five documents each. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: LEARNERS });
  const page = await stage.arrive(server, 'employee', '/#!/analytics/documentaccessreport');
  await page.getByRole('combobox', { name: 'Learners' }).click();
  await page.getByRole('dialog').getByRole('listitem').first().getByRole('checkbox').check();
  await page.getByRole('dialog').getByText('Close', { exact: true }).click();

  const answers = await rounds(7, async (round) => {
    // The accessed flags change as well: in round 2 documents 3 to 5 are true, and from round 5 on
    // none is.
    const documents = [1, 2, 3, 4, 5].map((id) => ({
      id,
      summary: `Letter ${id} of round ${round}`,
      date: '2026-11-02',
      attachments: [{ identifier: 'a', name: `Letter ${id}.pdf`, accessed: { parent: id > round } }],
    }));
    // The learners share one array of documents, which makes 1,500 rows of data once it is sent.
    const learners = server.school.learners.slice(0, LEARNERS).map(({ id }) => ({ id, documents }));
    server.answer('Quorvel.DocumentAccessReport', { jsonrpc: '2.0', result: { success: true, learners } });
    await page.waitForTimeout(800);
    return update(page, `of round ${round}`);
  });
  return [time('Answer to drawn report', answers, 100), ...smoothness('Scrolling the report', await scroll(page))];
};

/** Milliseconds from the answer until the report with this text is on the screen. */
function update(page: Page, text: string): Promise<number> {
  return page.evaluate(async (wanted) => {
    // Cleared before the click, so that the first entry read below is the answer to this request.
    performance.clearResourceTimings();
    document.querySelector<HTMLElement>('b-document-access-filters [type=submit]')!.click();
    // Looks at the first document in the page, once per frame.
    while (!document.querySelector('t-document-access .document')?.textContent.includes(wanted))
      await new Promise(requestAnimationFrame);
    await new Promise((done) => setTimeout(done));
    const [answer] = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return performance.now() - answer.responseEnd;
  }, text);
}

/**
 * Scrolls 60 pixels in each of 400 frames and gives the 399 lengths between them. The report
 * should be long enough for 24,000 pixels, as frames at its end have little left to draw.
 */
function scroll(page: Page): Promise<number[]> {
  return page.evaluate(async () => {
    const moments: number[] = [];
    while (moments.length < 400) {
      moments.push(await new Promise<number>(requestAnimationFrame));
      scrollBy(0, 60);
    }
    return moments.slice(1).map((moment, index) => moment - moments[index]);
  });
}
