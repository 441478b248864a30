import type { Page } from '@playwright/test';
import { VIDEO_EVENING, demoFamily } from '../../demo-school/evenings/evenings.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { BROWSER_FLAGS, findChromium } from '../../tools/chromium.ts';
import { expect, test as journey } from '../journey.ts';

export { button } from '../parts.ts';

export const CALL = `/#!/parents-evening-call/${VIDEO_EVENING}`;

/** What a window holds open. */
interface Held {
  tracks: MediaStreamTrack[];
  connections: RTCPeerConnection[];
  /** By kind of device: the name of the error with which the browser answers. */
  failures: Record<string, string>;
}

declare global {
  var held: Held;
  var toastTexts: Set<string>;
  var videoStandIn: { refusal?: string; cut?: (code?: number) => void };
}

/** A journey with a played camera, at the start of the video evening's first appointment. */
export const test = journey.extend({
  client: 'dist/kit/browser',
  launchOptions: [
    {
      executablePath: findChromium(),
      args: [
        ...BROWSER_FLAGS,
        '--use-fake-device-for-media-stream=fps=5',
        '--use-fake-ui-for-media-stream',
        // Two windows find each other also on a machine without a network.
        '--allow-loopback-in-peer-connection',
      ],
    },
    { scope: 'worker' },
  ],
  // Under this name the browser takes the school for safe enough to be given a camera.
  baseURL: async ({ school }, use) => use(`http://school.localhost:${new URL(school.url).port}/`),
  context: async ({ context, school }, use) => {
    school.clock = new Date(2026, 10, 9, 17, 0);
    // The devices' clocks are an hour wrong.
    await context.clock.install({ time: +school.clock + 3_600_000 });
    await context.addInitScript(watchDevices);
    await context.addInitScript(watchToasts);
    await use(context);
  },
});

function watchDevices(): void {
  if (!navigator.mediaDevices) return;
  globalThis.held = { tracks: [], connections: [], failures: {} };
  const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = async (wanted) => {
    const failure = held.failures[wanted!.video ? 'video' : 'audio'];
    if (failure) throw new DOMException('Could not start video source', failure);
    const stream = await open(wanted);
    held.tracks.push(...stream.getTracks());
    return stream;
  };
  globalThis.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(configuration?: RTCConfiguration) {
      super(configuration);
      held.connections.push(this);
    }
  };
}

/** A toast can come and go while a journey is busy with another window. */
export function watchToasts(): void {
  globalThis.toastTexts = new Set();
  const note = () => toastTexts.add(document.querySelector('.toasts')?.textContent ?? '');
  new MutationObserver(note).observe(document, { subtree: true, childList: true, characterData: true });
}

/** The window has shown a toast with these words since it was loaded. */
export async function expectToast(page: Page, words: string): Promise<void> {
  await expect.poll(() => page.evaluate(() => [...toastTexts].join('\n'))).toContain(words);
}

/** From the window's next load on, asking for the camera fails with an error of this name. */
export async function failCamera(page: Page, name: string): Promise<void> {
  await page.addInitScript((video) => globalThis.held && (held.failures = { video }), name);
}

export const liveDevices = (page: Page) =>
  page.evaluate(() => held.tracks.filter(({ readyState }) => readyState === 'live').length);
export const openConnections = (page: Page) =>
  page.evaluate(() => held.connections.filter(({ signalingState }) => signalingState !== 'closed').length);

export const others = (page: Page) => page.locator('.others video-tile');

export function namesOf({ school }: SchoolServer): { teacher: string; parent: string } {
  const { teacherId, parentId } = demoFamily(school);
  return {
    teacher: fullName(findById(school.employees, teacherId)!),
    parent: fullName(findById(school.parents, parentId)!),
  };
}

/** Lets time pass at the school and in all windows. */
export async function pass(page: Page, school: SchoolServer, seconds: number): Promise<void> {
  school.clock = new Date(+school.clock + seconds * 1000);
  await page.clock.fastForward(seconds * 1000);
}

/** The one other person is there by name, and their picture runs. */
export async function expectToSee(page: Page, name: string): Promise<void> {
  await expect(others(page)).toHaveText([name]);
  const widthOf = (video: HTMLVideoElement) => (video.paused ? 0 : video.videoWidth);
  await expect.poll(() => others(page).locator('video').evaluate(widthOf)).toBeGreaterThan(0);
}
