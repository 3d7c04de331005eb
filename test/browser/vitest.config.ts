import { defineConfig } from 'vitest/config';

/** Tests that drive the built app in Chromium against the stand-in service. */
export default defineConfig({
  test: {
    include: ['test/browser/**/*.test.ts'],
    environment: 'node',
    // Upper bounds for a slow machine: a test goes on as soon as its condition holds.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    expect: { poll: { timeout: 40_000 } },
    // A page that plays video without a GPU keeps more than two cores busy.
    maxWorkers: 3,
  },
});
