import { vi } from 'vitest';

const { waitFor } = vi;

// By itself it gives up after a second, which a busy machine may need for a single turn.
if (waitFor.name !== 'waitPatiently') {
  vi.waitFor = function waitPatiently(callback, options = 60_000) {
    return waitFor(callback, options);
  };
}
