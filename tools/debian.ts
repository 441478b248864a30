import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { accessSync, constants, mkdirSync, openSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

export function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The places where the path has programs of these names, the first name first. */
export function onPath(...names: string[]): string[] {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).filter(isProgram);
}

export const canInstall = () => process.getuid?.() === 0 && isProgram('/usr/bin/apt-get');

/**
 * Installs Debian's packages. Nothing ends that half-way, which would leave the system's packages broken: it has no limit
 * of time, waits for others that install something, and goes on by itself when this program ends or is ended.
 */
export async function install(what: string, ...packages: string[]): Promise<void> {
  const log = `.cache/install-${packages[0]}.log`;
  console.log(`Installing ${what}; ${log} tells how far it is...`);
  mkdirSync('.cache', { recursive: true });
  const output = openSync(log, 'w');
  const command = `apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=-1 ${packages.join(' ')}`;
  const installation = spawn(`apt-get update && ${command}`, {
    shell: true,
    detached: true,
    stdio: ['ignore', output, output],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
  const [status] = await once(installation, 'close');
  if (status !== 0) throw new Error(readFileSync(log, 'utf8').trim());
}
