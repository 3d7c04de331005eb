/*
 * Plays a phone that sleeps for an hour with a request open, and expects the response to count
 * although the limit of a minute has long passed by the clock.
 */
import { expect, it, vi } from 'vitest';
import { outcomeOfRequest } from './request-outcome';

it('outcomeOfRequest: takes a response that the phone has held in the background', async () => {
  vi.useFakeTimers();
  let respond = (_payload: object) => {};
  const outcome = outcomeOfRequest(
    () =>
      new Promise<object>((resolve) => {
        respond = resolve;
      }),
  );
  // The phone sleeps, and reads the response once the viewer returns.
  vi.setSystemTime(Date.now() + 3_600_000);
  // A plain timer of a minute would give up here, 100 ms before the response arrives.
  vi.advanceTimersByTime(60_000);
  setTimeout(respond, 100, {});
  await vi.advanceTimersByTimeAsync(5000);
  expect(await outcome).toEqual({ status: 'done', payload: {} });
});
