import { defineConfig } from 'vitest/config';

/** Tests that run the phone's release bundles against the stand-in service. */
export default defineConfig({
  test: {
    include: ['test/phone/**/*.test.ts'],
    globalSetup: 'test/phone/contract.ts',
    environment: 'node',
    testTimeout: 180_000,
    hookTimeout: 30_000,
    maxWorkers: 4,
    // The files of a worker share the compiled bundles. Each test has phones and a service of its own.
    isolate: false,
    // Each phone runs most code once or twice, which isn't worth optimising.
    execArgv: ['--no-opt'],
  },
});
