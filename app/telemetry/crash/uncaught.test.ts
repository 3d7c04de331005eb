// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { watchUncaughtErrors } from './uncaught';

beforeEach(() => void vi.useFakeTimers());
// Removes the fake ErrorUtils.
afterEach(() => void vi.unstubAllGlobals());

test('watchUncaughtErrors waits for the report of a fatal error, with a timeout', async () => {
  // Stands for the platform's own handler, which has to run last.
  const end = vi.fn();
  let handler = end as (error: unknown, isFatal?: boolean) => void;
  vi.stubGlobal('ErrorUtils', {
    getGlobalHandler: () => end,
    setGlobalHandler: (next: typeof handler) => {
      handler = next;
    },
  });
  let finish = () => {};
  const report = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
  );
  watchUncaughtErrors(report);

  // The report never resolves here, but an error that isn't fatal goes on at once.
  handler('survivable');
  expect(end).toHaveBeenCalledTimes(1);

  handler('fatal', true);
  // Well under the limit of 2,000 ms, so the handler still waits for the report.
  await vi.advanceTimersByTimeAsync(500);
  expect(end).toHaveBeenCalledTimes(1);
  finish();
  await vi.advanceTimersByTimeAsync(0);
  expect(end).toHaveBeenCalledTimes(2);

  // Nobody finishes this report, so the timeout lets the handler go on.
  handler('fatal without a network', true);
  await vi.advanceTimersByTimeAsync(2_000);
  expect(end).toHaveBeenCalledTimes(3);
  expect(report.mock.calls).toEqual([
    ['survivable', false],
    ['fatal', true],
    ['fatal without a network', true],
  ]);
});
