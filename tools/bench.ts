/*
 * Runs benchmark scenarios one after another in a single browser and prints their figures as one
 * table. Each scenario is a module loaded by its file name, and it gets a fresh stage that is
 * closed before the next begins.
 */
import { readdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { type Figure, tableOf } from './bench/figures.ts';
import { SLOWED, type Scenario, Stage } from './bench/stage.ts';
import { BROWSER_FLAGS, provideChromium } from './chromium.ts';
import { runCommand } from './run-command.ts';

/** Runs the scenarios of `bench/scenarios/`, all or the named ones. The setting `CLIENT` names a build to use as it is. */
const folder = new URL('bench/scenarios/', import.meta.url);
const known = readdirSync(folder).map((file) => file.replace(/\.ts$/, ''));
const named = process.argv.slice(2);
const unknown = named.filter((name) => !known.includes(name));
// Checked before the build and the browser start, so a mistyped name costs no waiting.
if (unknown.length) {
  console.error(`There is no scenario "${unknown[0]}". There are: ${known.join(', ')}.`);
  process.exit(1);
}

if (!process.env['CLIENT']) await runCommand('tsx tools/build.ts', 20);
const browser = await chromium.launch({ executablePath: await provideChromium(), args: BROWSER_FLAGS });
const results: Record<string, Figure[]> = {};
for (const name of named.length ? named : known) {
  console.log(`Measuring: ${name}`);
  const stage = new Stage(browser, process.env['CLIENT'] ?? 'dist/quorvel/browser');
  try {
    const { scenario }: { scenario: Scenario } = await import(new URL(`${name}.ts`, folder).href);
    results[name] = await scenario(stage);
  } catch (error) {
    // The others' figures are still worth having.
    console.error(`The scenario "${name}" broke off.`, error);
    // Sets the code without leaving, so the remaining scenarios run, the browser closes and the
    // table is printed; the process still ends with 1.
    process.exitCode = 1;
  }
  await stage.close();
}
await browser.close();
console.log(`\nBrowser slowed ${SLOWED} times; times are medians unless they say otherwise.\n\n${tableOf(results)}`);
