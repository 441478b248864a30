/*
 * Locators shared by the register journeys; each is a lazy Playwright query, so it can be made
 * before its element exists and looks it up anew at every use.
 */
import type { Page } from '../journey.ts';

export const lesson = (page: Page, name: string) => page.getByRole('button', { name });
export const field = (page: Page, place: number) => page.locator('.l-add-marks__input').nth(place);
export const row = (page: Page, place: number) => page.locator('.l-register__trow').nth(place);
export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });

/** The button that opens the summary. */
export const toSummary = (page: Page) => page.getByRole('main').getByRole('button', { name: 'Save', exact: true });
export const summary = (page: Page) => page.locator('f-confirm-registers');
/**
 * Sought inside the summary, as toSummary's button is called Save too.
 */
export const save = (page: Page) => summary(page).getByRole('button', { name: 'Save', exact: true });
