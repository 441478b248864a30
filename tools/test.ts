import { provideChromium } from './chromium.ts';
import { buildGeneratedFiles } from './generated-files.ts';
import { endCommands, runCommand } from './run-command.ts';

/** Runs every check; the first that fails ends the run with its output. */
const started = Date.now();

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

const check = (name: string, command: string, minutes: number, settings?: Record<string, string>) =>
  step(name, async () => {
    const counts = countsOf(await runCommand(command, minutes, settings));
    if (counts.length) console.log(counts.join('\n'));
  });

const chromium = step('Browser found', provideChromium);
await step('Demo school, languages and icons', buildGeneratedFiles);
await Promise.all([
  check('Format', 'oxfmt --check', 1),
  check('Lint', 'oxlint --deny-warnings', 1),
  check('Walls between rooms', 'tsx tools/check-walls.ts', 1),
  check('Templates', 'eslint src', 2),
  check('Texts', 'tsx tools/build-locales.ts --check', 1),
  check('Types', 'tsc -p tsconfig.spec.json --noEmit && tsc -p tsconfig.node.json', 3),
  check('Tests of the client', 'ng test --watch=false', 5),
  check('Tests of the demo school and the tools', 'vitest run demo-school tools', 3),
  Promise.all([
    check('Production build', 'tsx tools/build.ts', 5),
    check('Development build, with the kit page', 'ng build --configuration development --output-path dist/kit', 5),
  ]).then(async () => check('Journeys in the browser', 'playwright test', 8, { CHROMIUM: await chromium })),
]);
console.log(`\nAll checks passed in ${since(started)}.`);
