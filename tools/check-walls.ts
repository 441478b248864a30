/*
 * Reads each file's imports, turns the relative ones into paths under `src/app` and puts those to
 * `wallBetween`. A reason it gives becomes a fault, and a single fault makes the run fail.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import ts from 'typescript';
import { wallBetween } from './walls.ts';

/** Checks every import of the client, lazy ones too, against the walls between its rooms. */
const app = 'src/app';
const files = (readdirSync(app, { recursive: true }) as string[]).filter(
  (file) => file.endsWith('.ts') && !file.endsWith('.spec.ts'),
);
const faults: string[] = [];

for (const file of files) {
  const source = readFileSync(join(app, file), 'utf8');
  for (const { fileName, pos } of ts.preProcessFile(source).importedFiles) {
    if (!fileName.startsWith('.')) continue;
    const target = join(app, dirname(file), fileName);
    // Imports may leave out the extension: `./list` becomes `list.ts` where that file exists.
    const path = relative(app, existsSync(`${target}.ts`) ? `${target}.ts` : target);
    // A path that leads out of `src/app` starts with `..` and meets no wall.
    const reason = path.startsWith('..') ? null : wallBetween(file, path);
    const line = source.slice(0, pos).split('\n').length;
    if (reason) faults.push(`${app}/${file}:${line} imports ${path}: ${reason}`);
  }
}

console.log(faults.length ? faults.join('\n') : `${files.length} files keep to their rooms.`);
process.exitCode = faults.length ? 1 : 0;
