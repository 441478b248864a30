/*
 * Renders the demo's answers and writes them to disk as JSON. `demoFiles` collects what is to be
 * answered, `resultOf` runs the answer functions against the school in memory, and `demoBody`
 * wraps what they give as a reply. `writeDemoFiles` stores each reply under its path.
 */
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { PASSWORD } from './accounts.ts';
import { answers, areas, openAnswers } from './answers/areas.ts';
import type { DemoFile } from './answers/answer.ts';
import { joinTables } from './answers/join.ts';
import { WRITTEN } from './dates.ts';
import type { School } from './school.ts';

/** Writes the demo's answers below `folder`, in place of all that lay there, and gives their number and size. */
export async function writeDemoFiles(school: School, folder: string): Promise<{ files: number; bytes: number }> {
  // With `force`, a folder that does not exist yet is no error.
  await rm(folder, { recursive: true, force: true });
  let bytes = 0;
  const files = Object.entries(joinTables(demoFiles(school).map((file) => ({ [pathOf(file)]: file }))));
  for (const [path, file] of files) {
    const target = join(folder, path);
    const content = JSON.stringify(demoBody(file, school));
    await mkdir(dirname(target), { recursive: true });
    await writeFile(target, content);
    // Counts encoded bytes, which exceed the string's length once a character lies outside ASCII.
    bytes += Buffer.byteLength(content);
  }
  return { files: files.length, bytes };
}

function pathOf({ method, path }: DemoFile): string {
  // Without a path of its own, "Quorvel.Learners" goes to "Quorvel/Quorvel.Learners.json".
  return path ?? `${method.split('.')[0]}/${method}.json`;
}

export function demoFiles(school: School): DemoFile[] {
  return areas.flatMap(({ files }) => (typeof files === 'function' ? files(school) : files));
}

/** A reply as the server sends it, with the day from which its dates count. */
export function demoBody(file: DemoFile, school: School): object {
  // A variant keeps the file's own parameters except those that its `when` replaces. Without
  // variants `others` is undefined and is left out of the JSON.
  const others = file.others?.map((other) => {
    const asked = { ...file, as: other.as ?? file.as, params: { ...file.params, ...other.when } };
    return { ...other, result: resultOf(asked, school) };
  });
  return {
    jsonrpc: '2.0',
    id: '1',
    result: resultOf(file, school),
    written: WRITTEN,
    movesBy: file.movesBy,
    others,
  };
}

function resultOf({ method, params = {}, as = 'employee' }: DemoFile, school: School): object {
  const account = school.accounts.find(({ username }) => username === as)!;
  // Methods in `openAnswers` run without a session and get a username and password, which `params`
  // may replace. The rest get a newly opened session of the account.
  const result = openAnswers[method]
    ? openAnswers[method]({ username: as, password: PASSWORD, ...params }, school)
    : answers[method](params, school, school.sessions.open(account));
  // The result is spread last, so its own `success` or `method` would win.
  return { success: true, method, ...result };
}
