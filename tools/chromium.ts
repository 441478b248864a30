import { canInstall, install, isProgram, onPath } from './debian.ts';

// The build without a window comes first: the full browser draws its own controls for every journey, unseen.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome.exe',
  'msedge.exe',
];
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** Leads the names under which the local school is visited to this machine. */
export const BROWSER_FLAGS = ['--host-resolver-rules=MAP *.test localhost'];

/** The browser of the journeys and the bench: the setting `CHROMIUM`, else the one found on this machine. */
export function findChromium(): string | undefined {
  return process.env['CHROMIUM'] || [...onPath(...names), ...usualPlaces.filter(isProgram)][0];
}

/** Installs Debian's Chromium where that is allowed and none is there. */
export async function provideChromium(): Promise<string> {
  if (!findChromium() && canInstall()) await install('Chromium', 'chromium-headless-shell');
  const found = findChromium();
  if (!found) throw new Error('Install Chromium, or name its program in the setting CHROMIUM.');
  return found;
}
