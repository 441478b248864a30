/*
 * Changes a password in two ways: by the link in an e-mail, and from the settings of somebody
 * signed in. Both first try something that must be refused, then go on in the same dialog. Both
 * end by signing out and in again with the new password, since a message of success alone would
 * not prove the change.
 */
import { expect, homeMenu, signIn, signOut, test } from '../journey.ts';

test('a forgotten password is set anew by the link in an e-mail', async ({ page, school, expectError }) => {
  expectError(/favicon/);
  await page.goto('/');
  await page.getByRole('button', { name: 'Forgot your password?' }).click();
  const send = page.getByRole('button', { name: 'Reset password' });
  // An address with an apostrophe is valid and must not block the button. It is only typed, then
  // replaced by the one that is sent.
  await page.getByLabel('email').fill("kate.o'neill@mail.example");
  await expect(send).not.toHaveClass(/_blocked/);
  await page.getByLabel('email').fill('ama.osei@mail.example');
  await send.click();
  await expect(page.getByText('We have sent you an email')).toBeVisible();
  await expect(page.getByLabel('Username')).toBeVisible();

  await page.goto('/mail');
  await page.getByRole('link', { name: 'Choose a new password' }).click();
  const dialog = page.getByRole('dialog', { name: 'Set a new password' });
  await expect(dialog).toBeVisible();
  // The key from the link must leave the address once the dialog has taken it over.
  expect(page.url()).not.toContain('reset=');

  // Seven characters, one short of the least allowed; "eight888" below has exactly eight and
  // passes.
  await dialog.getByLabel('New password').fill('seven77');
  await dialog.getByLabel('Confirm').fill('seven77');
  await dialog.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByRole('alert')).toContainText('at least 8 characters');
  await dialog.getByLabel('New password').fill('eight888');
  await dialog.getByLabel('Confirm').fill('eight888');
  await dialog.getByRole('button', { name: 'Log in' }).click();
  await expect(homeMenu(page)).toBeVisible();
  await expect(dialog).toBeHidden();

  await signOut(page);
  await signIn(page, 'parent', 'eight888');
  await expect(homeMenu(page)).toBeVisible();
  // Covers the reset as well as the later sign-in: neither call may hold the new password as it
  // was typed.
  expect(JSON.stringify(school.calls)).not.toContain('eight888');
});

test('somebody who is signed in changes the password', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'parent');
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
  const dialog = page.getByRole('dialog', { name: 'Change password' });
  await dialog.getByLabel('Current password').fill('not this');
  // Six characters are enough here, although the reset by e-mail asks for eight.
  await dialog.getByLabel('New password').fill('sixsix');
  await dialog.getByLabel('Confirm').fill('sixsix');
  await dialog.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByRole('alert')).toContainText('The old password is not right');

  // Only the wrong field is filled in again, so the dialog must have kept the new password and its
  // confirmation through the refusal.
  await dialog.getByLabel('Current password').fill('demo-school');
  await dialog.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByText('Your password has been changed')).toBeVisible();
  await expect(dialog).toBeHidden();
  await signOut(page);
  await signIn(page, 'parent', 'sixsix');
  await expect(homeMenu(page)).toBeVisible();
});
