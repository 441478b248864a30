/*
 * Scripts push messages into a client window and measures the time until the dialog is there. The
 * first push is reported apart from the seven that follow, since it may also have to load the
 * dialog.
 */
import { fieldsOf } from '../../../demo-school/push.ts';
import { arriveAt } from '../../../e2e/arrival.ts';
import { scriptPush } from '../../../e2e/push/scripted-push.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeUntil } from '../timing.ts';

/**
 * Both are globals of the page, declared for the type checker; callout is put there by the
 * scenario below.
 */
declare const callout: object;
declare function deliver(fields: object, isTapped: boolean): void;

/** A callout that is pushed to a teacher who has the client in front of them. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool();
  const page = await stage.openWindow(server);
  await scriptPush(page, server, 'bench');
  await arriveAt(server, page, 'employee', '/');
  await page.waitForTimeout(3000);
  const push = { type: 'employeecallout.new', title: 'Help', body: 'Room 4', specifics: { sound: true } };
  // void keeps the page from sending its whole window back as the result.
  await page.evaluate((callout) => void Object.assign(window, { callout }), fieldsOf(push, 'employee', server.school));
  const once = async () => {
    const passed = await timeUntil(
      page,
      () => deliver(callout, false),
      () => !!document.querySelector('f-default-dialog button'),
    );
    // The dialog has to go, or the next round would find its button at once.
    await page.getByRole('button', { name: 'Cancel' }).click();
    await page.waitForTimeout(500);
    return passed;
  };
  return [time('First push to its dialog', [await once()]), time('Push to its dialog', await rounds(7, once), 100)];
};
