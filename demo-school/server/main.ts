import { parseArgs } from 'node:util';
import { personOf, PASSWORD } from '../accounts.ts';
import { fullName } from '../school.ts';
import { startSchoolServer } from './school-server.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4300' },
    learners: { type: 'string', default: '200' },
    static: { type: 'string' },
    'multi-school': { type: 'boolean', default: false },
  },
});

const server = await startSchoolServer({
  port: Number(values.port),
  learners: Number(values.learners),
  static: values.static,
  multiSchool: values['multi-school'],
});

const { school, url } = server;
console.log(`${school.name} answers at ${url}/api/, school code OAK1. Its e-mails: ${url}/mail\n`);
for (const account of school.accounts) {
  console.log(
    `  ${account.username.padEnd(12)} ${fullName(personOf(account, school))}, ${account.types.join(' and ')}`,
  );
}
console.log(`\nEverybody signs in with the password "${PASSWORD}". Ctrl+C ends it.`);
