// Runs a script of this folder, after installing the packages that are missing or out of date. Plain Node, because
// on a fresh clone there is nothing else yet: node tools/with-packages.mjs tools/start.ts [flags]
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';

/** The version of each package that a lock file lists, less those that another system needs. */
function readVersions(lockFile) {
  try {
    const { packages } = JSON.parse(readFileSync(lockFile, 'utf8'));
    return Object.entries(packages).filter(([path, entry]) => path && !entry.optional);
  } catch {
    return [];
  }
}

function arePackagesInstalled() {
  const installed = new Map(readVersions('node_modules/.package-lock.json'));
  return readVersions('package-lock.json').every(([path, { version }]) => installed.get(path)?.version === version);
}

if (!arePackagesInstalled()) {
  console.log('Installing packages...');
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) {
    console.error('The packages could not be installed. Is the package registry within reach?');
    process.exit(1);
  }
}

process.argv.splice(1, 1);
const { register } = await import('tsx/esm/api');
register();
await import(pathToFileURL(process.argv[1]).href);
