import { existsSync, mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { runCommand } from './run-command.ts';

/** The scripts that write files for the client, with what each reads beside its own text, and one file it writes. */
const builders = [
  { script: 'build-demo', sources: ['demo-school'], output: 'public/jsons' },
  { script: 'build-locales', sources: ['locales', 'src/app/core/i18n/languages.ts'], output: 'public/locales' },
  { script: 'build-icons', sources: [], output: 'src/app/ui/icons/sprite.generated.ts' },
  { script: 'build-openers', sources: ['src/app'], output: 'src/app/ui/modals/openers.generated.ts' },
  { script: 'build-static', sources: ['static', 'demo-school'], output: 'public/static' },
];

/** The time of the last change to a file, or to any file in a folder. */
function lastChange(path: string): number {
  const stats = statSync(path);
  if (!stats.isDirectory()) return stats.mtimeMs;
  const inside = readdirSync(path).filter((name) => !name.startsWith('.'));
  return Math.max(stats.mtimeMs, ...inside.map((name) => lastChange(join(path, name))));
}

/** Builds what the scripts write, each when its sources have changed. */
export async function buildGeneratedFiles(): Promise<void> {
  mkdirSync('.cache', { recursive: true });
  await Promise.all(
    builders.map(async ({ script, sources, output }) => {
      const mark = `.cache/${script}`;
      const changed = Math.max(...[`tools/${script}.ts`, 'package-lock.json', ...sources].map(lastChange));
      if (existsSync(output) && existsSync(mark) && lastChange(mark) > changed) return;
      const told = (await runCommand(`tsx tools/${script}.ts`, 3)).trim();
      if (told) console.log(told);
      writeFileSync(mark, '');
    }),
  );
}
