import { provideChromium } from './chromium.ts';
import { buildGeneratedFiles } from './generated-files.ts';
import { endCommands, runCommand } from './run-command.ts';

/** Runs every check; the first that fails ends the run with its output. */
const started = Date.now();

/** The whole run may take what CI allows, less the time to install and to report. Each test has a limit of its own against a hang. */
const MINUTES = 85;

/** Seconds since a moment, as text. */
const since = (moment: number) => `${((Date.now() - moment) / 1000).toFixed(1)} s`;

async function step<T>(name: string, run: () => Promise<T>): Promise<T> {
  const begin = Date.now();
  try {
    const result = await run();
    console.log(`✓ ${name} (${since(begin)})`);
    return result;
  } catch (error) {
    console.error(`\n✗ ${name} (${since(begin)})\n\n${(error as Error).message}\n\n${name} failed.`);
    endCommands();
    process.exit(1);
  }
}

/** The lines in which a test runner counts its tests. */
const countsOf = (output: string) => output.split('\n').filter((line) => /\b\d+ (passed|failed|skipped)\b/.test(line));

const check = (name: string, command: string, settings?: Record<string, string>) =>
  step(name, async () => {
    const minutesLeft = Math.round(MINUTES - (Date.now() - started) / 60_000);
    const counts = countsOf(await runCommand(command, minutesLeft, settings));
    if (counts.length) console.log(counts.join('\n'));
  });

const chromium = step('Browser found', provideChromium);
await step('Demo school, languages, icons and sample report', buildGeneratedFiles);
await Promise.all([
  check('Format', 'oxfmt --check'),
  check('Lint', 'oxlint --deny-warnings'),
  check('Walls between rooms', 'tsx tools/check-walls.ts'),
  // The second run leaves the tests out, so that a test alone keeps nothing of the client alive.
  check('Nothing unused', 'knip && knip --production --include files,exports'),
  check('Templates', 'eslint src'),
  check('Texts', 'tsx tools/build-locales.ts --check'),
  check('Types', 'tsc -p tsconfig.spec.json --noEmit && tsc -p tsconfig.node.json'),
  check('Tests of the client', 'ng test --watch=false'),
  check('Tests of the demo school, the sample report and the tools', 'vitest run demo-school static/assets tools'),
  Promise.all([
    check('Production build', 'tsx tools/build.ts'),
    check('Development build, with the kit page', 'ng build --configuration development --output-path dist/kit'),
  ]).then(async () => check('Journeys in the browser', 'playwright test', { CHROMIUM: await chromium })),
]);
console.log(`\nAll checks passed in ${since(started)}.`);
