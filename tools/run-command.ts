import { type ChildProcess, spawn } from 'node:child_process';
import { delimiter, resolve } from 'node:path';

const isWindows = process.platform === 'win32';
const running = new Set<ChildProcess>();

/** Ends a command and all that it started. */
function end(child: ChildProcess): void {
  try {
    if (isWindows) spawn('taskkill', ['/pid', String(child.pid), '/t', '/f']);
    else process.kill(-child.pid!, 'SIGKILL');
  } catch {
    // It has ended by itself.
  }
}

export function endCommands(): void {
  running.forEach(end);
}

/** Runs a command line, with the packages' programs at hand, and gives its output; a failure's message is the output. */
export function runCommand(command: string, minutes: number, settings: Record<string, string> = {}): Promise<string> {
  const child = spawn(command, {
    shell: true,
    detached: !isWindows,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: {
      ...process.env,
      PATH: resolve('node_modules/.bin') + delimiter + process.env['PATH'],
      NO_COLOR: '1',
      ...settings,
    },
  });
  running.add(child);
  let output = '';
  child.stdout.on('data', (text) => (output += text));
  child.stderr.on('data', (text) => (output += text));
  return new Promise((done, fail) => {
    const limit = setTimeout(() => {
      output += `\nStopped: no end after ${minutes} minutes.`;
      end(child);
    }, minutes * 60_000);
    child.on('close', (status) => {
      clearTimeout(limit);
      running.delete(child);
      if (status === 0) done(output);
      else fail(new Error(output.trim()));
    });
  });
}
