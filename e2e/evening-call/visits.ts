import type { Page } from '@playwright/test';
import { OPEN_EVENING } from '../../demo-school/evenings/evenings.ts';
import type { Visits } from '../every-page/visits.ts';

/** The school's plain address gets no devices from the browser, so a blank picture and silence stand for them. */
async function openWithDevices(page: Page): Promise<void> {
  await page.evaluate(() => {
    const getUserMedia = async ({ video }: MediaStreamConstraints) => {
      if (!video) return new AudioContext().createMediaStreamDestination().stream;
      return document.createElement('canvas').captureStream();
    };
    const value = Object.assign(new EventTarget(), { getUserMedia, enumerateDevices: async () => [] });
    Object.defineProperty(navigator, 'mediaDevices', { value, configurable: true });
  });
  // Its appointments are days away, so nothing connects.
  await page.goto(`/#!/parents-evening-call/${OPEN_EVENING}`);
}

export const visits: Visits = { 'parenteventcall.event': () => [{ open: openWithDevices }] };
