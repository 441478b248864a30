/*
 * Does four everyday jobs from start to finish in Safari's engine, two as a parent and two as a
 * teacher. The fixture gives each test its own school and browser, the steps press and type by
 * visible name or selector, and `sent` then reads which calls that school received. So the tests
 * compare what reached the server, not only what the page says.
 */
import { resolve } from 'node:path';
import { PASSWORD } from '../../demo-school/accounts.ts';
import { callsOf } from '../school.ts';
import { expect, test } from './safari.ts';

const sent = callsOf();

test('a parent signs in and reports an absence with a picture', async ({ safari }) => {
  // Not through `arrive`, which stores a token and would skip the sign-in form. `get` does not
  // wait for the client, but `type` looks for its field until it appears.
  await safari.browser.get(safari.address);
  await safari.type('Username', 'parent');
  await safari.type('Password', PASSWORD);
  await safari.press('Log in');
  await safari.see('Report absence');

  await safari.open('/#!/absence-reporting');
  await safari.press('From');
  await safari.press('All day');
  await safari.type('Reason for absence', 'A high temperature');
  // The bracket makes this a selector, which is also found when the field is hidden. The driver
  // needs an absolute path, hence `resolve`.
  await safari.type('input[type="file"]', resolve('docs/pictures/phone.webp'));
  await safari.press('Send');
  await safari.see('absence is reported');
  // An array in `toMatchObject` must match in length too, so a second report would fail here.
  expect(sent(safari.school, 'Quorvel.ReportLearnerAbsence')).toMatchObject([{ start: '2026-11-09 00:00' }]);
  expect(sent(safari.school, 'Communicator.AttachmentsFinished')).toHaveLength(1);
});

test('a teacher takes a register by touch', async ({ safari }) => {
  await safari.arrive('employee', '/#!/registers?date=2026-11-09');
  await safari.press('By touch');
  await safari.press('10X/Sc, Period 3');
  await safari.press('Marks');
  await safari.press('L - Late');
  await safari.press('Save');
  await safari.press('Save');
  await safari.see('Register saved');
  const [{ learners }] = sent(safari.school, 'Quorvel.RegisterWrite');
  expect(learners[0]).toMatchObject({ mark: 'L' });
});

test('a parent answers a form for one child', async ({ safari }) => {
  await safari.arrive('parent', '/#!/forms/list');
  await safari.press('Photographs in the newsletter');
  await safari.press('May we show your child in the newsletter?');
  await safari.press('No');
  await safari.press('Send');
  // No message is awaited after sending, and a quiet page does not prove that the call has
  // arrived, so this asks repeatedly.
  await expect.poll(() => sent(safari.school, 'Quorvel.FormSubmit')).toMatchObject([{ fields: [{ value: 'No' }] }]);
});

test('a teacher writes to the parents of a learner', async ({ safari }) => {
  await safari.arrive('employee', '/#!/communicator/mailbox');
  await safari.press('New message');
  await safari.press('learner-rows input[type="checkbox"]');
  await safari.press('Next');
  await safari.press('Parents');
  await safari.press('Next');
  await safari.type('Subject', 'Well done');
  await safari.type('[contenteditable="true"]', 'She has read a whole book.');
  await safari.press('Send');
  await safari.press('Send message');
  await safari.see('Message sent');
  const [{ subject, body, regarding }] = sent(safari.school, 'Communicator.MessageCreate');
  expect({ subject, regarding }).toEqual({ subject: 'Well done', regarding: [expect.anything()] });
  expect(body).toContain('She has read a whole book.');
});
