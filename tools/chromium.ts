import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { accessSync, constants, mkdirSync, openSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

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

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The browser of the journeys and the bench: the setting `CHROMIUM`, else the one found on this machine. */
export function findChromium(): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  const onPath = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env['CHROMIUM'] || [...onPath, ...usualPlaces].find(isProgram);
}

/**
 * Nothing ends an installation half-way, which would leave the system's packages broken: it has no limit of time, waits
 * for others that install something, and goes on by itself when this program ends or is ended.
 */
async function installChromium(): Promise<void> {
  const log = '.cache/install-chromium.log';
  console.log(`Installing Chromium; ${log} tells how far it is...`);
  mkdirSync('.cache', { recursive: true });
  const output = openSync(log, 'w');
  const install = 'apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=-1 chromium-headless-shell';
  const installation = spawn(`apt-get update && ${install}`, {
    shell: true,
    detached: true,
    stdio: ['ignore', output, output],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
  const [status] = await once(installation, 'close');
  if (status !== 0) throw new Error(readFileSync(log, 'utf8').trim());
}

/** Installs Debian's Chromium where that is allowed and none is there. */
export async function provideChromium(): Promise<string> {
  if (!findChromium() && process.getuid?.() === 0 && isProgram('/usr/bin/apt-get')) await installChromium();
  const found = findChromium();
  if (!found) throw new Error('Install Chromium, or name its program in the setting CHROMIUM.');
  return found;
}
