// @vitest-environment node
import { expect, test, vi } from 'vitest';
import {
  claimLandingPage,
  consumeAppLaunch,
  consumeHostSpinup,
  markRuntimeReady,
  setScriptHostStartTime,
  subscribeAppLaunchConsumed,
} from './launch-state';

test('consumeAppLaunch and claimLandingPage each succeed once', () => {
  const listener = vi.fn();
  subscribeAppLaunchConsumed(listener);
  expect([consumeAppLaunch(), consumeAppLaunch()]).toEqual([true, false]);
  expect(listener).toHaveBeenCalledTimes(1);
  expect([claimLandingPage(false), claimLandingPage(), claimLandingPage(true)]).toEqual([false, true, false]);
});

test('consumeHostSpinup returns the timings once, after the runtime is ready', () => {
  setScriptHostStartTime(1_000);
  expect(consumeHostSpinup()).toBeNull();
  markRuntimeReady();
  expect(consumeHostSpinup()).toMatchObject({ start: 1_000, end: expect.any(Number) });
  expect(consumeHostSpinup()).toBeNull();
});
