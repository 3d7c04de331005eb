/*
 * Runs `fetchContinueWatchingSeat` against fake flags, a fake GraphQL client and fake time. Each
 * case sets the arm, the moment when network flags arrive and the answer of the query, then checks
 * the seat, the number of requests and reports, and that no flag listener is left.
 */
import { expect, it, vi } from 'vitest';
import { createListeners } from '#app/platform';
import { createTestFlags, createTestGraphQLClient } from '#test/kit';
import {
  CONTINUE_WATCHING_EXPERIMENT_FLAG,
  CONTINUE_WATCHING_FLAG,
  fetchContinueWatchingSeat,
} from './continue-watching-seat';

const VIDEO = {
  id: '7',
  title: null,
  broadcastType: null,
  lengthSeconds: 900,
  previewThumbnailURL: null,
  owner: null,
  game: null,
};

// The wait for network flags is 8000 ms: flags after 7000 ms still give row 10, while flags after
// 9000 ms give no seat and no request. An empty answer and a failed one both cost a request, but
// only the failure is reported.
it.each([
  { arm: 'cwvod6_aceclip10', slot: 6, requests: 1 },
  { arm: 'acevod6_cwvod10', flagsAfterMs: 7000, slot: 10, requests: 1 },
  { arm: 'cwvod6_aceclip10', flagsAfterMs: 9000, requests: 0 },
  { arm: 'cwvod6_aceclip10', isOff: true, requests: 0 },
  { arm: 'control', requests: 0 },
  { arm: 'cwvod6_aceclip10', isEmpty: true, requests: 1 },
  { arm: 'cwvod6_aceclip10', fails: true, requests: 1 },
])(
  'fetchContinueWatchingSeat gives the row of the viewer’s arm, or none: %j',
  async ({ arm, flagsAfterMs = 0, isOff, isEmpty, fails, slot, requests }) => {
    vi.useFakeTimers();
    const changes = createListeners();
    let source = 'bundled';
    // The source must change before the listeners run, since they may read it at once.
    setTimeout(() => {
      source = 'network';
      changes.notify();
    }, flagsAfterMs);
    const flags = {
      ...createTestFlags({ [CONTINUE_WATCHING_FLAG]: !isOff, [CONTINUE_WATCHING_EXPERIMENT_FLAG]: arm }),
      subscribe: changes.add,
      getActiveConfigInfo: () => ({ env: 'test', source }),
    };
    const ContinueWatchingFeedVod = vi.fn(() => {
      if (fails) throw new Error('offline');
      const edges = isEmpty ? [] : [{ history: { position: 754 }, node: VIDEO }];
      return { currentUser: { id: '1', viewedVideos: { edges } } };
    });
    const reportError = vi.fn();
    const seat = fetchContinueWatchingSeat(
      createTestGraphQLClient({ ContinueWatchingFeedVod }).client,
      flags,
      reportError,
    );
    // Ten seconds pass both the latest flag arrival, at 9000 ms, and the end of the 8000 ms wait.
    await vi.advanceTimersByTimeAsync(10_000);

    const content = { id: '7', self: { viewingHistory: { position: 754 } } };
    expect({ seat: await seat }).toMatchObject({
      seat: slot ? { slot, edge: { id: 'continue-watching:7', node: { content } } } : null,
    });
    expect([ContinueWatchingFeedVod.mock.calls.length, reportError.mock.calls.length, changes.size]).toEqual([
      requests,
      fails ? 1 : 0,
      0,
    ]);
  },
);
