import { type Locator, type Page, expect } from '@playwright/test';
import type { SchoolServer } from '../demo-school/server/school-server.ts';
import { loseAnswer } from './journey.ts';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

export const dialog = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name, exact: true });

/** Those of the page's table. */
export const rows = (page: Page) => page.getByRole('main').locator('tbody tr');

export const row = (page: Page, text: string) => rows(page).filter({ hasText: text });

/** A toast may lie over what is pressed next. */
export async function seeToast(page: Page, text: string): Promise<void> {
  await button(page.locator('b-toast').filter({ hasText: text }).last(), 'Close').click();
}

/** Answers the question that opens by itself, which takes no press before it has the focus. */
export async function leavePage(page: Page, answer: 'Yes' | 'No' = 'Yes'): Promise<void> {
  const question = dialog(page, 'Unsaved changes');
  await expect(question).toBeFocused();
  await button(question, answer).click();
}

export const stayOnPage = (page: Page) => leavePage(page, 'No');

/** The first press is done, though its answer is lost; the second one makes nothing twice. */
export async function pressAfterLostAnswer(page: Page, method: string, target: Locator): Promise<void> {
  await loseAnswer(page, method);
  await target.click();
  await seeToast(page, "isn't known");
  await target.click();
}

/** Nothing has arrived, but nobody can look: the second press asks, and only Yes sends it again. */
export async function pressAfterBrokenLine(school: SchoolServer, method: string, target: Locator): Promise<void> {
  const sent = () => school.calls.filter((call) => call.method === method).length;
  const before = sent();
  const question = target.page().getByRole('dialog', { name: 'Are you sure' });
  school.drop(method);
  await target.click();
  await seeToast(target.page(), "isn't known");
  await target.click();
  await button(question, 'No').click();
  await expect(question).toHaveCount(0);
  expect(sent()).toBe(before + 1);
  await target.click();
  await button(question, 'Yes').click();
  await expect.poll(sent).toBe(before + 2);
}

/** Enters the demo as "Teacher", "Parent" or "Student", and goes on to an address. */
export async function openDemo(page: Page, role: string, address: string): Promise<void> {
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  await page.getByRole('navigation', { name: 'Main menu' }).waitFor();
  await page.goto(address);
}

/** Presses what deletes something, and agrees to the question that names it. */
export async function pressAndAgree(target: Locator, name: string): Promise<void> {
  const question = dialog(target.page(), 'Delete');
  await target.click();
  await expect(question).toContainText(`Delete "${name}"`);
  await button(question, 'Yes').click();
}
