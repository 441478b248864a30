import { provideChromium } from './chromium.ts';
import { buildGeneratedFiles } from './generated-files.ts';
import { endCommands, runCommand } from './run-command.ts';
import { provideWebkit } from './webkit.ts';

/**
 * Runs every check, and lists at the end what failed. The journeys take longest: they are left out after a failure. With
 * `--lint` only those run that neither build nor test.
 */
const started = Date.now();
const failed: string[] = [];

/** The whole run may take what CI allows, less the time to install and to report. Each test has a limit of its own against a hang. */
const MINUTES = 85;

/** Seconds since a moment, as text. */
const since = (moment: number) => `${((Date.now() - moment) / 1000).toFixed(1)} s`;

async function step<T>(name: string, run: () => Promise<T>): Promise<T | undefined> {
  const begin = Date.now();
  try {
    const result = await run();
    console.log(`✓ ${name} (${since(begin)})`);
    return result;
  } catch (error) {
    failed.push(name);
    console.error(`\n✗ ${name} (${since(begin)})\n\n${(error as Error).message}\n`);
    return undefined;
  }
}

/** Ends all that still runs, but for an installation. */
function leave(status: number): never {
  endCommands();
  process.exit(status);
}

function leaveIfFailed(): void {
  if (!failed.length) return;
  console.error(`\nFailed after ${since(started)}:\n${failed.map((name) => `✗ ${name}`).join('\n')}`);
  leave(1);
}

/** The lines in which a test runner counts its tests. */
const countsOf = (output: string) => output.split('\n').filter((line) => /\b\d+ (passed|failed|skipped)\b/.test(line));

const check = (name: string, command: string, settings?: Record<string, string>) =>
  step(name, async () => {
    const minutesLeft = Math.round(MINUTES - (Date.now() - started) / 60_000);
    const counts = countsOf(await runCommand(command, minutesLeft, settings));
    if (counts.length) console.log(counts.join('\n'));
  });

process.on('SIGINT', () => leave(130));
process.on('SIGTERM', () => leave(143));

await step('Demo school, languages, icons and sample report', buildGeneratedFiles);
// Nearly every check needs these files.
leaveIfFailed();

const lint = () => [
  check('Format', 'oxfmt --check'),
  check('Lint', 'oxlint --deny-warnings'),
  check('Walls between rooms', 'tsx tools/check-walls.ts'),
  // The second run leaves the tests out, so that a test alone keeps nothing of the client alive.
  check('Nothing unused', 'knip && knip --production --include files,exports'),
  check('Templates', 'eslint src'),
  check('Texts', 'tsx tools/build-locales.ts --check'),
  // In templates too, which `tsc` leaves out.
  check('Types', 'ngc -p tsconfig.spec.json --noEmit && tsc -p tsconfig.node.json'),
];
if (process.argv.includes('--lint')) {
  await Promise.all(lint());
  leaveIfFailed();
  leave(0);
}

const chromium = await step('Browser found', provideChromium);
const webkit = provideWebkit();

const builds = Promise.all([
  check('Production build', 'tsx tools/build.ts'),
  check('Development build, with the kit page', 'ng build --configuration development --output-path dist/kit'),
]);
const journeys = Promise.all([builds, webkit]).then(async () => {
  if (!failed.length) await check('Journeys in the browser', 'playwright test', { CHROMIUM: chromium! });
});
await Promise.all([
  builds,
  ...lint(),
  check('Tests of the client', 'ng test --watch=false'),
  check('Tests of the demo school, the sample report and the tools', 'vitest run demo-school static/assets tools'),
]);
leaveIfFailed();
await journeys;
leaveIfFailed();
console.log(`\nAll checks passed in ${since(started)}.`);
