/*
 * Creates the demo school, writes its files to `public/jsons`, and prints their number, their size
 * and the time it took.
 */
import { fileURLToPath } from 'node:url';
import { openSchool } from '../demo-school/create-school.ts';
import { writeDemoFiles } from '../demo-school/demo-files.ts';

const started = Date.now();
const folder = fileURLToPath(new URL('../public/jsons', import.meta.url));
const { files, bytes } = await writeDemoFiles(await openSchool(), folder);
console.log(`Demo school: ${files} files, ${Math.round(bytes / 1024)} kB, ${Date.now() - started} ms`);
