import type { Page, Request } from '@playwright/test';

/** Milliseconds without a request after which a page counts as loaded. */
const QUIET = 60;

/** Whether the page has been quiet; the one that is left for the start page asks for nothing, and goes a moment later. */
async function isAtRest(quiet: number): Promise<boolean> {
  const nextFrame = () => new Promise(requestAnimationFrame);
  await nextFrame();
  await new Promise((done) => setTimeout(done, quiet));
  await nextFrame();
  return !document.documentElement.matches('._leaving');
}

/** Follows a page's requests; gives the function that waits until they have ended and their answers are drawn. */
export function followRequests(page: Page): () => Promise<void> {
  const open = new Set<Request>();
  let begun = 0;
  page.on('request', (request) => {
    open.add(request);
    begun++;
  });
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));
  return async () => {
    let before: number;
    let isQuiet: boolean;
    do {
      before = open.size ? -1 : begun;
      // Some pages start the client afresh when their window shrinks.
      isQuiet = await page.evaluate(isAtRest, QUIET).catch(() => page.waitForLoadState().then(() => true));
    } while (before !== begun || !isQuiet);
  };
}

/** Translation keys, and what programs print for a missing value, among all that is shown or spoken. */
export function strayWords(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const spoken = ['[aria-label]', '[title]', 'img[alt]', ':is(input, textarea)[placeholder]'].flatMap((holder) =>
      [...document.querySelectorAll(holder)].map((element) => element.getAttribute(holder.split(/[[\]]/)[1])),
    );
    const stray = /\b[A-Z]{2,}[._][A-Z][A-Z\d._]+\b|\b(null|undefined|NaN|Invalid Date)\b|\[object Object\]/;
    return [document.title, ...document.body.innerText.split('\n'), ...spoken].filter(
      (line): line is string => !!line && stray.test(line),
    );
  });
}

/** What makes the page wider than its window. A box that scrolls or cuts its content, like a wide table's, may hold more. */
export function overflow(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const { clientWidth, scrollWidth } = document.documentElement;
    const view = document.querySelector('app-root > ui-view')!;
    const beyond = (parent: Element): Element[] =>
      [...parent.children].flatMap((element) => {
        const { overflowX, visibility } = getComputedStyle(element);
        const { right, width } = element.getBoundingClientRect();
        if (width > 1 && right > clientWidth + 1 && visibility === 'visible') return [element];
        return overflowX === 'visible' || element.matches('page-frame, .container') ? beyond(element) : [];
      });
    const found = beyond(view).map((element) => (element.cloneNode() as Element).outerHTML);
    return scrollWidth > clientWidth ? [`${scrollWidth} pixels`, ...found] : found;
  });
}

/** Words that reach past the window's edge, where nothing scrolls sideways to them. */
export function cutWords(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const { clientWidth } = document.documentElement;
    const isReadElsewhere = (element: Element | null): boolean => {
      if (!element) return false;
      const { overflowX, clipPath } = getComputedStyle(element);
      return /auto|scroll/.test(overflowX) || clipPath !== 'none' || isReadElsewhere(element.parentElement);
    };
    const texts = document.createTreeWalker(document.querySelector('app-root > ui-view')!, NodeFilter.SHOW_TEXT);
    const range = document.createRange();
    const found: string[] = [];
    while (texts.nextNode()) {
      const { textContent, parentElement } = texts.currentNode;
      const words = textContent!.trim();
      if (!words || !parentElement!.checkVisibility({ visibilityProperty: true })) continue;
      range.selectNodeContents(texts.currentNode);
      const { left, right } = range.getBoundingClientRect();
      if (left > -1 && right < clientWidth + 1) continue;
      if (!parentElement!.closest('[inert]') && !isReadElsewhere(parentElement)) found.push(`"${words}" is cut`);
    }
    return found;
  });
}

/** The bar of a page's main action; a search for people brings the foot that it has in a dialog. */
const BAR = '.action-bar, .modal__foot';
const MAIN_ACTIONS = `page-frame :is(${BAR}) :is(button, a)`;

export async function hasMainAction(page: Page): Promise<boolean> {
  return (await page.locator(MAIN_ACTIONS).filter({ visible: true }).count()) > 0;
}

/** The main actions that lie outside the window or under something, at the top of the page or half-way down. */
export function hiddenActions(page: Page): Promise<string[]> {
  return page.evaluate(
    ([bar, selector]) => {
      const actions = [...document.querySelectorAll<HTMLElement>(selector)].filter((one) => one.checkVisibility());
      if (!actions.length) return [];
      const isInView = (action: HTMLElement) => {
        const { left, right, top, bottom } = action.getBoundingClientRect();
        const [x, y] = [(left + right) / 2, (top + bottom) / 2];
        const edges = [
          [left + 2, y],
          [right - 2, y],
          [x, top + 2],
          [x, bottom - 2],
        ];
        // A button that rests lets the pointer through to its bar.
        return edges.every(([x, y]) => action.closest(bar)!.contains(document.elementFromPoint(x, y)));
      };
      const hidden = [(document.documentElement.scrollHeight - innerHeight) / 2, 0].flatMap((top) => {
        scrollTo({ top, behavior: 'instant' });
        return actions.filter((action) => !isInView(action));
      });
      return [...new Set(hidden)].map(
        (action) => `"${action.innerText || action.ariaLabel}" is out of view in ${innerWidth} by ${innerHeight}`,
      );
    },
    [BAR, MAIN_ACTIONS],
  );
}
