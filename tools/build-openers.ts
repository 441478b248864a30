import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Finds out from which components each dialog can be opened, by themselves or by what they call. */
const app = `${import.meta.dirname}/../src/app`;
const names = (readdirSync(app, { recursive: true }) as string[]).filter((name) =>
  /^(?!ui\/kit).*(?<!\.spec)\.ts$/.test(name),
);
const sources = new Map(names.sort().map((name) => [name, readFileSync(join(app, name), 'utf8')]));
const find = (source: string, pattern: RegExp) => [...source.matchAll(pattern)].map(([, found]) => found);

/** The dialogs' tables, but for that of `core-modals.ts`: its dialogs always come. */
const isTable = (name: string) => name.endsWith('-modals.ts');
const dialogs = new Set(
  names
    .filter((name) => isTable(name) && !name.endsWith('/core-modals.ts'))
    .flatMap((name) => find(sources.get(name)!, /^ {2}'?(modal[\w-]+)'?: /gm)),
);

/** What features add to a component that does not know them. */
const additions = { PeopleAddition: 'pick-buttons', RegisterAddition: 'register-buttons' };

/**
 * A file and what it imports, up to other components and the tables. What the services of another room open stands on a
 * page of that room.
 */
function reach(name: string, reached = new Set<string>()): Set<string> {
  const source = sources.get(name);
  const isOther = reached.size > 0 && source?.includes('@Component(');
  if (!source || isOther || isTable(name) || reached.has(name)) return reached;
  reached.add(name);
  const imported = find(source, /^import (?!type)[^;]*? from '(\.[^']+)'/gm);
  for (const path of imported) {
    const next = join(dirname(name), `${path}.ts`);
    if (!next.includes('/services/') || next.split('/')[0] === name.split('/')[0]) reach(next, reached);
  }
  return reached;
}

const openers = new Map([...dialogs].sort().map((dialog) => [dialog, new Set<string>()]));
for (const [name, source] of sources) {
  const selectors = find(source, /selector: '([\w-]+)'/g);
  for (const [type, selector] of Object.entries(additions))
    if (source.includes(`: ${type} = `)) selectors.push(selector);
  if (/^ {2}userMenu: /m.test(source)) selectors.push('pr-user');
  if (!selectors.length) continue;
  const opened = [...reach(name)].flatMap((file) => find(sources.get(file)!, /(?<!selector: )'(modal[-A-Z][\w-]+)'/g));
  // Those that `push` opens stand under their names in camel case.
  const camelCased = opened.map((id) => id.replace(/-(\w)/g, (_all, letter: string) => letter.toUpperCase()));
  for (const id of [...opened, ...camelCased]) for (const selector of selectors) openers.get(id)?.add(selector);
}
const lines = [...openers].filter(([, from]) => from.size).map(([dialog, from]) => `${dialog}: ${[...from].join()}`);
writeFileSync(
  `${app}/ui/modals/openers.generated.ts`,
  `/** Written by tools/build-openers.ts. */\nexport const openers = \`${lines.join('\n')}\`;\n`,
);
