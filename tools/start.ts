/*
 * Builds the generated files, starts the school server and then the Angular development server as
 * a child process, and ends when that child does.
 */
import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { startSchoolServer } from '../demo-school/server/school-server.ts';
import { buildGeneratedFiles } from './generated-files.ts';

/** Opens the client with the development server, and a school server of its own to sign in to. */
const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4200' },
    learners: { type: 'string' },
  },
});
const address = `http://localhost:${values.port}`;
const flags = ['--port', values.port];

await buildGeneratedFiles();

const school = await startSchoolServer({ port: 0, learners: values.learners ? Number(values.learners) : undefined });
// Has to be set before the client starts, which inherits it: `school-proxy.mjs` reads it there.
process.env['SCHOOL_SERVER'] = school.url;
/**
 * Both addresses are the client's own, so that its calls go through the proxy to the school
 * server.
 */
const settings = { devAPIServer: `${address}/api/`, provisioningUrl: `${address}/provisioning/` };
flags.push('--proxy-config', 'tools/school-proxy.mjs', '--define', `QUORVEL_SETTINGS=${JSON.stringify(settings)}`);

const hasDisplay = process.platform !== 'linux' || process.env['DISPLAY'] || process.env['WAYLAND_DISPLAY'];
if (hasDisplay && process.stdout.isTTY && !process.env['CI'] && process.env['BROWSER'] !== 'none') flags.push('--open');

console.log(`\nQuorvel opens at ${address} in a few seconds. Ctrl+C ends it.\n`);
const client = spawn(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'serve', ...flags], {
  stdio: 'inherit',
});
// A child ended by a signal has no status, which counts as 0.
client.on('exit', (status) => process.exit(status ?? 0));
// Passes the signal on instead of ending at once; the exit above follows when the client has
// ended.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => client.kill(signal));
