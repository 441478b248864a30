import type { Locator, Page } from '@playwright/test';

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

/** Enters the demo as "Teacher", "Parent" or "Student", and goes on to an address. */
export async function openDemo(page: Page, role: string, address: string): Promise<void> {
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  await page.getByRole('navigation', { name: 'Main menu' }).waitFor();
  await page.goto(address);
}
