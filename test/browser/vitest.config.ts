import { defineConfig } from 'vitest/config';

/** Tests that drive the built app in Chromium against the stand-in service. */
export default defineConfig({
  test: {
    include: ['test/browser/**/*.test.ts'],
    environment: 'node',
    testTimeout: 30_000,
    hookTimeout: 30_000,
    maxWorkers: 4,
  },
});
