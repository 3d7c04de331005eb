/*
 * Runs the feed interaction reporter against a mocked mutation and fake timers, and checks which
 * requests leave it and what they hold. Each test gets a fresh reporter from setUp, changes the
 * feed or the login that it reads through getters, then advances time so that pending batches go
 * out. The app lifecycle is shared by the tests, so it is put back to active after each one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { createTestGraphQLClient } from '#test/kit';
import { resolveFeedRecommendationsContext } from '../model';
import { createFeedInteractionReporter, type FeedReporterOptions } from './reporter';

const STREAM = { type: 'FeedStream', id: 's1' };
const CLIP = { type: 'FeedClip', id: 'c1' };
const EXIT = { totalSecondsWatched: 3, muteDurationSeconds: 0, secondsSinceLastWatch: 0 };

const phone = createManualLifecycle();
beforeEach(() => {
  vi.useFakeTimers();
  lifecycle.install(phone);
});
afterEach(() => void phone.moveTo('active'));

interface Batch {
  feedLocation: string;
  sessionID: string;
  interactions: { interactionID: string; feedInteractionType: string }[];
}

function setUp() {
  // The options read this through functions at each call, so a test can change the feed or the
  // login after the reporter exists.
  const now = {
    feed: { feedLocation: 'LIVE', sessionID: 'live' } as ReturnType<FeedReporterOptions['getFeed']>,
    token: 'mira' as string | null,
    isLoggedIn: true,
  };
  const batches: Batch[] = [];
  const { client } = createTestGraphQLClient({
    MwebVerticalFeed_ReportFeedInteractions({ input }: { input: Batch }) {
      batches.push(input);
      const interactions = input.interactions.map(({ interactionID: id }) => ({ id }));
      return { reportFeedInteractions: { interactions } };
    },
  });
  const reporter = createFeedInteractionReporter({
    client,
    getFeed: () => now.feed,
    getContext: () => resolveFeedRecommendationsContext({}),
    getToken: () => now.token,
    isLoggedIn: () => now.isLoggedIn,
    track: vi.fn(),
  });
  const sent = () =>
    batches.map(({ sessionID, interactions }) => [
      sessionID,
      ...interactions.map(({ feedInteractionType }) => feedInteractionType),
    ]);
  return { reporter, now, sent };
}

it('createFeedInteractionReporter reports each item to the feed that it was shown in', async () => {
  const { reporter, now, sent } = setUp();
  reporter.reportImpression(STREAM);
  now.feed = { feedLocation: 'CLIPS', sessionID: 'clips' };
  reporter.reportImpression(CLIP);
  // The stream stays with the live session of its impression, although the clips feed shows by
  // now.
  reporter.reportWatch(STREAM, EXIT);
  // The feed closes: its sessions go before its cards do.
  now.feed = undefined;
  // With no current feed, the one remembered for the clip still gives the session.
  reporter.reportWatch(CLIP, EXIT);
  await vi.advanceTimersByTimeAsync(1_100);
  expect(sent()).toEqual([
    ['live', 'FEED_IMPRESSION', 'FEED_WATCH'],
    ['clips', 'FEED_IMPRESSION', 'FEED_WATCH'],
  ]);
});

it('createFeedInteractionReporter sends one request for each card that the viewer swipes through', async () => {
  const { reporter, sent } = setUp();
  reporter.reportImpression(STREAM);
  // The first two watches wait, the earlier one for 17 seconds, until the exit and the next card's
  // impression take them along.
  for (const seconds of [3, 7, 10]) {
    await vi.advanceTimersByTimeAsync(seconds * 1_000);
    reporter.reportWatch(STREAM, { ...EXIT, reason: seconds === 10 ? 'EXIT' : 'INTERVAL' });
  }
  reporter.reportImpression(CLIP);
  await vi.advanceTimersByTimeAsync(1_100);
  expect(sent()).toEqual([
    ['live', 'FEED_IMPRESSION'],
    ['live', 'FEED_WATCH', 'FEED_WATCH', 'FEED_WATCH', 'FEED_IMPRESSION'],
  ]);
  // The viewer stays at one card.
  reporter.reportWatch(CLIP, { ...EXIT, reason: 'INTERVAL' });
  // An INTERVAL report with nothing after it still goes out within 30 seconds.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(sent()).toHaveLength(3);
});

it('createFeedInteractionReporter drops what is unsent at a logout, and what its cards still report', async () => {
  const { reporter, now, sent } = setUp();
  reporter.reportImpression(STREAM);
  now.token = null;
  // Dropped at once: the token is gone while the feed still counts as a signed-in viewer's.
  reporter.reportWatch(STREAM, EXIT);
  await vi.advanceTimersByTimeAsync(5_000);
  // The impression was batched under the old token, which no longer matches when its batch is
  // flushed.
  expect(sent()).toEqual([]);
  now.isLoggedIn = false;
  // The feed is now a signed-out viewer's, so a missing token no longer stops a report.
  reporter.reportImpression(CLIP);
  await vi.advanceTimersByTimeAsync(5_000);
  expect(sent()).toEqual([['live', 'FEED_IMPRESSION']]);
});

it('createFeedInteractionReporter sends without a timer in the background', async () => {
  const { reporter, sent } = setUp();
  reporter.reportImpression(STREAM);
  phone.moveTo('background');
  reporter.reportWatch(STREAM, EXIT);
  // Zero milliseconds is enough here, where the tests above allow 1,100 for a batch.
  await vi.advanceTimersByTimeAsync(0);
  expect(sent()).toEqual([['live', 'FEED_IMPRESSION', 'FEED_WATCH']]);
});
