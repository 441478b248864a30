import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // The router's parts must meet in one copy of its core.
    server: { deps: { inline: [/@uirouter/] } },
  },
});
