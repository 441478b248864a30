/*
 * Weighs the report's scripts on disk, then opens the report and times its gauges and its avatar
 * in turn. `growGauges` and `applyAvatar` are sent to the page and run there, so they can use only
 * their arguments and what the page itself offers.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';

const ROUNDS = 7;

/** Milliseconds for a whole avatar, with styles and layout. */
function applyAvatar(round: number): number {
  // Each round moves one item on and starts again at the end: with three items, rounds 0, 1 and 2
  // take items 1, 2 and 0.
  const config = Object.values(window.avatarItems).map(({ code, items }) => [
    code,
    items[(round + 1) % items.length].code,
  ]);
  const start = performance.now();
  window.updateAvatar(Object.fromEntries(config));
  // Asking for the box forces the browser to work out styles and layout now, before the clock is
  // read.
  document.querySelector<SVGSVGElement>('#profile-avatar')!.getBBox();
  return performance.now() - start;
}

/** The longest frame while both gauges grow to the full. */
async function growGauges(): Promise<number> {
  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  const start = await nextFrame();
  for (const canvas of document.querySelectorAll('canvas')) {
    window.updateArc(canvas, canvas.getContext('2d')!, 82, 18, 'Mood', 100);
  }
  let [last, longest] = [start, 0];
  // Frames at 0, 16 and 48 ms give a longest of 32. The first frame at or past 900 ms still
  // counts.
  while (last < start + 900) {
    const now = await nextFrame();
    [last, longest] = [now, Math.max(longest, now - last)];
  }
  return longest;
}

/** The sample wellbeing report: its scripts, its avatar and its gauges. */
export const scenario: Scenario = async (stage) => {
  const folder = `${stage.client}/static/assets`;
  const scripts = readdirSync(folder).filter((name) => name.endsWith('.js'));
  const bytes = scripts.reduce((sum, name) => sum + gzipSync(readFileSync(`${folder}/${name}`)).length, 0);

  const page = await stage.openWindow(await stage.openSchool(), { reducedMotion: 'no-preference' });
  await page.goto('/static/iframeoffline.html', { waitUntil: 'networkidle' });
  const [avatars, frames]: number[][] = [[], []];
  // All seven rounds count here; none is dropped for warming up.
  for (let round = 0; round < ROUNDS; round++) {
    frames.push(await page.evaluate(growGauges));
    avatars.push(await page.evaluate(applyAvatar, round));
  }
  return [
    { name: 'Scripts, compressed', value: bytes / 1000, unit: 'kB', aim: 120 },
    time('A whole avatar is applied', avatars, 50),
    time('Gauges: longest frame', frames, 50),
  ];
};
