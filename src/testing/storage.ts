import { beforeEach } from 'vitest';

// Each test begins in a new tab of a new browser; those without a page have no storage.
beforeEach(() => {
  globalThis.localStorage?.clear();
  globalThis.sessionStorage?.clear();
});
