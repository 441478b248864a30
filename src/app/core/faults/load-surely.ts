import { reportFault } from './faults';

const FIRST_PAUSE = 500;

/** After so many tries it may be a new release that has replaced the file, and only a fresh start helps. */
const UNTOLD_TRIES = 2;

/**
 * Loads a file that is too much to do without: it goes on trying, ever more slowly. Firefox remembers that a file has
 * not come, and fetches it again only from an address that is new to it.
 */
export async function loadSurely<Code>(load: () => Promise<Code>): Promise<Code> {
  const address = /import\(["'`](.+?)["'`]/.exec(String(load))?.[1];
  for (let tries = 0; ; tries++) {
    try {
      return await load().catch((failure) => {
        if (!tries || !address) throw failure;
        return import(`${address}?try=${tries}`) as Promise<Code>;
      });
    } catch (failure) {
      if (tries >= UNTOLD_TRIES && navigator.onLine) reportFault(failure);
    }
    await new Promise((resolve) => {
      setTimeout(resolve, FIRST_PAUSE * 2 ** tries);
      addEventListener('online', resolve, { once: true });
    });
  }
}
