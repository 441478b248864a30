import { spawnSync } from 'node:child_process';
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { buildGeneratedFiles } from './generated-files.ts';

/** Builds the client for a web server, into `dist/quorvel/browser`; flags go on to the builder. */
const flags = process.argv.slice(2);
const { values } = parseArgs({
  args: flags,
  options: { 'output-path': { type: 'string', default: 'dist/quorvel' } },
  strict: false,
});

await buildGeneratedFiles();
const { status } = spawnSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build', ...flags], {
  stdio: 'inherit',
  // Joins the first page's fifty small script files into one, which is smaller and starts sooner.
  env: { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' },
});
if (status !== 0) process.exit(status ?? 1);

// Nearly all of the first scripts runs at once. Told so, a browser compiles them while they arrive, beside the page's
// own work; one that does not know the comment passes over it.
const folder = join(values['output-path'] as string, 'browser');
for (const file of readdirSync(folder).filter((name) => /^(main|polyfills)-.*\.js$/.test(name))) {
  writeFileSync(join(folder, file), `//# allFunctionsCalledOnLoad\n${readFileSync(join(folder, file), 'utf8')}`);
}
