/*
 * Draws the report's pictures, bundles its scripts and styles, and renders its page from a sample
 * school. The output folder is emptied first; bundles and pictures are then made side by side, and
 * the page is written last.
 */
import { mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { build } from 'esbuild';
import sharp from 'sharp';
import { createSchool } from '../demo-school/create-school.ts';
import { sampleReport } from '../demo-school/kelmo/sample-report.ts';
import { INK } from '../static/drawings/pen.ts';
import { pictures } from '../static/drawings/pictures.ts';
import { renderReport } from '../static/render/render-report.ts';

/** Builds the sample wellbeing report from `static/` into a folder that opens without a server. */
const OUTPUT = 'public/static';
const PICTURE_SIZE = 128;

/**
 * Looks at one level only, so `assets/libraries` needs a `bundle` call of its own.
 */
const entriesIn = (folder: string) =>
  readdirSync(folder)
    .filter((name) => /(?<!\.spec)\.(ts|css)$/.test(name))
    .map((name) => `${folder}/${name}`);

const bundle = (folder: string, format: 'iife' | 'esm') =>
  build({
    entryPoints: entriesIn(`static/${folder}`),
    outdir: `${OUTPUT}/${folder}`,
    format,
    bundle: true,
    minify: true,
    target: 'es2022',
    loader: { '.woff2': 'file' },
    external: ['*.png'],
  });

function drawPicture({ name, icon, colour, size }: (typeof pictures)[number]): Promise<unknown> {
  const lines = readFileSync(`node_modules/@tabler/icons/icons/outline/${icon}.svg`, 'utf8');
  // The view box puts the origin in the middle. The icon, drawn on a 24 by 24 grid, is moved by
  // -12 first and scaled after that, so it stays centred at any `size`.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${PICTURE_SIZE}" height="${PICTURE_SIZE}" viewBox="-12 -12 24 24" color="${INK}">
    <circle r="11.5" fill="${colour}"/><g transform="scale(${size}) translate(-12 -12)">${lines.replace('stroke-width="2"', 'stroke-width="1.5"')}</g></svg>`;
  return sharp(Buffer.from(picture)).toFile(`${OUTPUT}/assets/${name}.png`);
}

// Clears away what is no longer built. `assets` has to exist before the pictures are drawn, as
// `toFile` makes no folders.
rmSync(OUTPUT, { recursive: true, force: true });
mkdirSync(`${OUTPUT}/assets`, { recursive: true });
await Promise.all([bundle('assets', 'iife'), bundle('assets/libraries', 'esm'), ...pictures.map(drawPicture)]);
const page = renderReport(readFileSync('static/iframeoffline.html', 'utf8'), sampleReport(createSchool()));
writeFileSync(`${OUTPUT}/iframeoffline.html`, page);
