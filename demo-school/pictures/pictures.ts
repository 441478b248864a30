import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { createHash, randomUUID } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import { crestDrawing } from './crest.ts';

/** Pictures as base64 text of a PNG, by name. */
export type Pictures = Map<string, string>;

const folder = fileURLToPath(new URL('../.cache/', import.meta.url));
const SIZE = 120;

/** What was drawn, and the version of the code that drew it. */
interface Drawn {
  version: string;
  pictures: Record<string, string>;
}

/** The school's crest and the portraits of those names; what was drawn once is kept until the drawing code changes. */
export async function loadPictures(portraits: Iterable<string>): Promise<Pictures> {
  const version = await drawingVersion();
  const kept = await readKept();
  const pictures: Pictures = new Map(kept?.version === version ? Object.entries(kept.pictures) : []);
  const missing = ['crest', ...new Set(portraits)].filter((name) => !pictures.has(name));
  if (missing.length) {
    const drawn = await Promise.all(missing.map(draw));
    missing.forEach((name, index) => pictures.set(name, drawn[index]));
    await keep({ version, pictures: Object.fromEntries(pictures) });
  }
  return pictures;
}

async function draw(name: string): Promise<string> {
  // Loaded here, because neither is needed once the pictures are drawn.
  const [{ default: sharp }, { drawPortrait }] = await Promise.all([import('sharp'), import('./portrait.ts')]);
  const drawing =
    name === 'crest' ? sharp(Buffer.from(crestDrawing)) : sharp(Buffer.from(drawPortrait(name))).resize(SIZE, SIZE);
  const png = await drawing.png({ palette: true, colours: name === 'crest' ? 64 : 16, effort: 7 }).toBuffer();
  return png.toString('base64');
}

async function drawingVersion(): Promise<string> {
  const hash = createHash('sha256');
  for (const source of ['./pictures.ts', './portrait.ts', './crest.ts', '../people/names.ts']) {
    hash.update(await readFile(new URL(source, import.meta.url)));
  }
  return hash.digest('hex');
}

async function readKept(): Promise<Drawn | null> {
  try {
    return JSON.parse(await readFile(`${folder}pictures.json`, 'utf8')) as Drawn;
  } catch {
    return null;
  }
}

/** Several schools may open at once, so the file appears whole or not at all. */
async function keep(drawn: Drawn): Promise<void> {
  const unfinished = `${folder}${randomUUID()}`;
  await mkdir(folder, { recursive: true });
  await writeFile(unfinished, JSON.stringify(drawn));
  await rename(unfinished, `${folder}pictures.json`);
}
