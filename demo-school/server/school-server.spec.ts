import { randomUUID } from 'node:crypto';
import { mkdtemp, mkdir, rm, writeFile } from 'node:fs/promises';
import { request as rawRequest } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { PASSWORD } from '../accounts.ts';
import { Colleague } from './colleague.ts';
import { startSchoolServer, type SchoolServer } from './school-server.ts';

let server: SchoolServer;
let folder: string;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'school-'));
  await mkdir(join(folder, 'client'));
  await writeFile(join(folder, 'client', 'index.html'), '<p>The client</p>');
  await writeFile(join(folder, 'secret.txt'), 'Not for the web');
  server = await startSchoolServer({ static: join(folder, 'client') });
});

afterAll(async () => {
  await server.close();
  await rm(folder, { recursive: true });
});

interface CallOptions {
  token?: string;
  envelope?: object;
  headers?: Record<string, string | undefined>;
  road?: 'api' | 'provisioning';
}

async function call(method: string, params: object = {}, options: CallOptions = {}) {
  const { token, envelope, headers, road = 'api' } = options;
  const sent: Record<string, string | undefined> = {
    ...(road === 'api' && { 'X-API-Method': method, 'X-User-Language': 'en' }),
    ...(token && { Authorization: `Bearer ${token}` }),
    ...headers,
  };
  const response = await fetch(`${server.url}/${road}/?method=${method}`, {
    method: 'POST',
    headers: Object.fromEntries(Object.entries(sent).filter(([, value]) => value)) as Record<string, string>,
    body: JSON.stringify({ jsonrpc: '2.0', method, params, uuid: randomUUID(), id: '1', ...envelope }),
  });
  return { status: response.status, ...(await response.json()) };
}

async function signIn(username: string, password = PASSWORD): Promise<string> {
  const { result } = await call('Quorvel.Login', { username, password, establishment_id: null });
  expect(result).toMatchObject({ success: true });
  return result.authtoken;
}

describe('a call', () => {
  it.each<[string, CallOptions]>([
    ['jsonrpc', { envelope: { jsonrpc: '1.0' } }],
    ['id', { envelope: { id: 1 } }],
    ['uuid', { envelope: { uuid: 'none' } }],
    ['address', { envelope: { method: 'Quorvel.Login' } }],
    ['X-API-Method', { headers: { 'X-API-Method': undefined } }],
    ['X-User-Language', { headers: { 'X-User-Language': undefined } }],
    ['token', { envelope: { params: { authtoken: 'x' } } }],
  ])('of a wrong form is turned away with a word about its %s', async (word, options) => {
    const { status, error } = await call('Quorvel.SchoolDetails', {}, options);
    expect(status).toBe(400);
    expect(error.message).toContain(word);
  });

  it('to the provisioning service carries nothing about the user', async () => {
    const { result } = await call('School.FromCode', { code: ' oak1' }, { road: 'provisioning' });
    expect(result.school).toEqual({ server: `${server.url}/api/`, school_id: server.school.id });
    expect((await call('School.FromCode', { code: 'NONE' }, { road: 'provisioning' })).result.success).toBe(false);
    const options = { road: 'provisioning', headers: { 'X-User-Language': 'en' } } as const;
    expect((await call('School.FromCode', { code: 'OAK1' }, options)).status).toBe(400);
  });

  it('is refused without a token that is signed in', async () => {
    const token = await signIn('employee');
    await call('Quorvel.Logout', {}, { token });
    for (const unknown of [undefined, 'made-up', token]) {
      const { result } = await call('Quorvel.LoginContext', {}, { token: unknown });
      expect(result).toMatchObject({ success: false, error: 'No authtoken supplied', method: 'Quorvel.LoginContext' });
    }
  });
});

it('lets somebody sign out whose every save a colleague tries before', async () => {
  server.colleague = new Colleague();
  const token = await signIn('employee');
  expect((await call('Quorvel.Logout', {}, { token })).result.success).toBe(true);
  server.colleague = undefined;
});

describe('people', () => {
  it('are signed in side by side, each with their own data', async () => {
    const [teacher, parent, learner] = await Promise.all(['employee', 'parent', 'learner'].map((name) => signIn(name)));
    const context = async (token: string) => (await call('Quorvel.LoginContext', {}, { token })).result;
    expect((await context(teacher)).user).toMatchObject({ forename: 'Helen', types: ['employee'] });
    expect((await context(parent)).children).toHaveLength(3);
    expect((await context(learner)).children).toBeUndefined();
    expect((await call('Quorvel.Learners', {}, { token: teacher })).result.learners.length).toBeGreaterThan(200);
    expect((await call('Quorvel.Learners', {}, { token: parent })).result.learners).toHaveLength(3);
    expect((await call('Quorvel.Personal', { learner_id: '200009' }, { token: parent })).result.success).toBe(false);
  });

  it('keep what they wrote: a password and a group', async () => {
    const token = await signIn('headofyear');
    const passwords = { current_password: PASSWORD, new_password: 'autumn leaves' };
    await call('Quorvel.PasswordUpdate', passwords, { token });
    expect((await call('Quorvel.Login', { username: 'headofyear', password: PASSWORD })).result.success).toBe(false);
    await signIn('headofyear', 'autumn leaves');

    const group = { name: 'Chess', learner_ids: ['200001', '200002', '1'], global: false };
    const { result } = await call('Quorvel.LearnerGroupCreate', group, { token });
    const members = await call('Quorvel.LearnerGroupMembers', { group_id: result.group.id }, { token });
    expect(members.result.learners.map(({ id }: { id: string }) => id)).toEqual(['200001', '200002']);
    const other = await signIn('staffparent');
    const refused = await call('Quorvel.LearnerGroupDelete', { group_id: result.group.id }, { token: other });
    expect(refused.result.success).toBe(false);
  });

  it('choose a new password once by the link of an e-mail', async () => {
    const { email } = server.school.parents[0];
    await call('Quorvel.PasswordEmailResetRequest', { email, establishment_id: server.school.id });
    const token = server.school.mails.at(-1)!.link.split('reset=')[1];
    const first = await call('Quorvel.PasswordReset', { token, password: PASSWORD });
    expect((await call('Quorvel.LoginContext', {}, { token: first.result.authtoken })).result.success).toBe(true);
    expect((await call('Quorvel.PasswordReset', { token, password: PASSWORD })).result.success).toBe(false);
  });

  it('return once from an identity provider, only to a client on this machine', async () => {
    const page = async (referer: string) => (await fetch(`${server.url}/idp/google`, { headers: { referer } })).text();
    const html = await page('http://localhost:4200/');
    const address = /href="(.+?)">Continue as Ama Osei/.exec(html)![1].replaceAll('&#38;', '&');
    expect(address).toMatch(/^http:\/\/localhost:4200\/#!\/login\?/);
    const token = new URLSearchParams(address.split('?')[1]).get('idp_token');
    expect((await call('Quorvel.LoginFromIDP', { token })).result.authtoken).toBeTruthy();
    expect((await call('Quorvel.LoginFromIDP', { token })).result.success).toBe(false);
    expect(await page('https://elsewhere.example/')).not.toContain('elsewhere');
  });
});

describe('the clock', () => {
  it('decides on lessons and on the end of a session', async () => {
    server.clock = new Date(2026, 10, 9, 11, 15);
    const token = await signIn('employee');
    const status = async () => (await call('Quorvel.Status', { last_visible: 0, format: 2 }, { token })).result;
    expect(await status()).toMatchObject({
      session: { expires: 1200 },
      lessons: { current: { period_name: 'Period 3', teaching_group: { subject: 'Science' }, teachers: 'H Marsh' } },
    });
    server.clock = new Date(2026, 10, 9, 11, 33, 30);
    expect((await status()).session.expires).toBe(90);
    await call('Quorvel.Ping', {}, { token });
    expect((await status()).session.expires).toBe(1200);
    server.clock = new Date(2026, 10, 14, 11, 0);
    expect((await status()).error).toBe('No authtoken supplied');
    server.clock = null;
  });
});

describe('troubles', () => {
  const method = 'Quorvel.SchoolDetails';

  it('meet the next call, or all until the server behaves', async () => {
    server.refuse(method, 'Not today');
    server.answer(method, { error: { message: 'Broken' } });
    expect((await call(method)).result).toMatchObject({ success: false, error: 'Not today' });
    expect((await call(method)).error.message).toBe('Broken');
    server.drop(method, { lasting: true });
    await expect(call(method)).rejects.toThrow();
    await expect(call(method)).rejects.toThrow();
    server.behave(method);
    expect((await call(method)).result.success).toBe(true);
  });

  it('and calls are noted without secrets', async () => {
    server.calls.length = 0;
    const token = await signIn('learner');
    await call('Quorvel.Ping', {}, { token });
    expect(server.calls).toMatchObject([
      { method: 'Quorvel.Login', params: { username: 'learner', password: '(hidden)' } },
      { method: 'Quorvel.Ping', headers: { authorization: 'Bearer', 'x-api-method': 'Quorvel.Ping' } },
    ]);
    expect(JSON.stringify(server.calls)).not.toContain(token);
  });
});

describe('the client', () => {
  it('is served fresh, and nothing outside its folder', async () => {
    const response = await fetch(server.url);
    expect(await response.text()).toBe('<p>The client</p>');
    expect(response.headers.get('cache-control')).toBe('no-store');
    // `fetch` would tidy these addresses up before it asks.
    for (const path of ['/../secret.txt', '/..%2fsecret.txt', '/%2e%2e/secret.txt', '//secret.txt', '/%00', '/%']) {
      expect(await statusOf(path), path).toBe(404);
    }
  });
});

function statusOf(path: string): Promise<number | undefined> {
  const { hostname, port } = new URL(server.url);
  return new Promise((done, failed) => {
    rawRequest({ hostname, port, path }, (response) => done(response.resume().statusCode))
      .on('error', failed)
      .end();
  });
}
