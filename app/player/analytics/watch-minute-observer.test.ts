/*
 * Checks the wrapper around an analytics client in two parts: when its listener runs, and how
 * other members pass through to the wrapped client.
 */
import { expect, it, vi } from 'vitest';
import { createTestPlatform } from '../../../test/kit/platform';
import { withWatchMinuteObserver } from './watch-minute-observer';

it('withWatchMinuteObserver reports each watched minute after tracking it, even if the listener throws', () => {
  const { platform, events } = createTestPlatform();
  const countedBefore: number[] = [];
  const observed = withWatchMinuteObserver(platform.analytics, () => {
    countedBefore.push(events.length);
    throw new Error('listener');
  });
  for (const event of ['minute-watched', 'pageview', 'clips_minute_watched']) observed.track(event);
  // Lengths read inside the listener: 1 after the first event, 3 after the third. The pageview
  // makes no call, and the throws never reach `track`'s caller.
  expect(countedBefore).toEqual([1, 3]);
});

it('withWatchMinuteObserver otherwise proxies the client, with stable method identities', () => {
  class Client {
    queued = 0;
    track = vi.fn();
    flush() {
      this.queued = 0;
    }
  }
  const client = new Client();
  const observed = withWatchMinuteObserver(client as never, () => {}) as Client;
  client.queued = 3;
  expect(observed.queued).toBe(3);
  const { flush } = observed;
  expect(observed.flush).toBe(flush);
  // Called without a receiver, so `this` is the client only because the proxy bound it.
  flush();
  expect(client.queued).toBe(0);
});
