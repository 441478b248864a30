import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Other checks run beside these; a test that waits for its turn on the processor looks like one that hangs.
    maxWorkers: '50%',
    // A guard against a test that hangs, not a test of speed.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    setupFiles: [
      './src/testing/patience.ts',
      './src/testing/sizes.ts',
      './src/testing/dialogs.ts',
      './src/testing/storage.ts',
    ],
    // The router's parts must meet in one copy of its core.
    server: { deps: { inline: [/@uirouter/] } },
  },
});
