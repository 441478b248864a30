import type { SchoolServer } from '../../demo-school/server/school-server.ts';

export const MAILBOX = '/#!/communicator/mailbox';

/** What the calls of one of the communicator's methods have carried. */
export const sent = (school: SchoolServer, method: string): any[] =>
  school.calls.filter((call) => call.method === `Communicator.${method}`).map(({ params }) => params);
