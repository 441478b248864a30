import { spawnSync } from 'node:child_process';
import { buildGeneratedFiles } from './generated-files.ts';
import { productionSettings } from './production-settings.ts';

/** Builds the client for a web server, into `dist/quorvel/browser`; flags go on to the builder. */
await buildGeneratedFiles();
const { status } = spawnSync(
  process.execPath,
  ['node_modules/@angular/cli/bin/ng.js', 'build', ...process.argv.slice(2)],
  {
    stdio: 'inherit',
    env: { ...process.env, ...productionSettings },
  },
);
process.exit(status ?? 1);
