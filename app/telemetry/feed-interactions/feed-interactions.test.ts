/*
 * Tests the three parts of feed reporting: building an interaction record, uploading records in
 * batches, and metering how long an item is watched. Fake timers drive it all, so a test advances
 * time by hand and then compares what the upload callback or the reporter received. The
 * asynchronous advance is used for the batcher, whose uploads settle in promises between timers;
 * the meter and hook tests get by with the synchronous one.
 */
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setNetworkType } from '#app/platform';
import {
  createFeedInteractionContext,
  createFeedInteractionInput,
  createFeedWatchMeter,
  type FeedInteractionInput,
  type FeedInteractionItem,
  type FeedWatchReportingOptions,
  getNextSequenceNumber,
  InteractionBatcher,
  type InteractionBatcherOptions,
  useFeedWatchReporting,
} from '.';

/**
 * Date.UTC counts months from zero, so this is 2 January, as in the timestamp expected below.
 */
const NOW = Date.UTC(2024, 0, 2, 3, 4, 5, 6);

// Puts the clock back to NOW before each test, so that the time one test uses up doesn't show in
// the next.
beforeEach(() => void vi.useFakeTimers({ now: NOW }));

const STREAM: FeedInteractionItem = {
  type: 'FeedStream',
  id: 's1',
  content: { broadcaster: { id: '7', displayName: 'Mira' }, game: { id: 'g', name: 'Chess' } },
};
const CLIP: FeedInteractionItem = { type: 'FeedClip', id: 'c1', content: { slug: 'Slug-1' } };
const WATCH = { totalSecondsWatched: 9, muteDurationSeconds: 2, secondsSinceLastWatch: 3, impressionID: 'i' };

test('createFeedInteractionInput gives a record its id, its place in the session and the member of its type', () => {
  // The clip offset is passed for both items below, but it may appear in the record of the clip
  // alone.
  const watch = { interactionType: 'FEED_WATCH', ...WATCH, clipOffset: 4 } as const;
  expect(createFeedInteractionInput({ ...watch, item: CLIP }, { newId: () => 'id1' })).toEqual({
    interactionID: 'id1',
    feedInteractionType: 'FEED_WATCH',
    timestamp: '2024-01-02T03:04:05.006Z',
    sessionSequenceNumber: 1,
    feedWatchInput: {
      itemID: 'Slug-1',
      itemType: 'CLIP',
      clipOffset: 4,
      totalSecondsWatched: 9,
      muteDurationSeconds: 2,
      secondsSinceLastWatch: 3,
      impressionID: 'i',
      interactionReason: 'INTERVAL',
    },
  });
  // A stream is known by its broadcaster's id, so 7 is expected here and not s1.
  const ofStream = createFeedInteractionInput({ ...watch, item: STREAM });
  expect(ofStream.feedWatchInput).toMatchObject({ itemID: '7', itemType: 'LIVESTREAM' });
  expect(ofStream.feedWatchInput).not.toHaveProperty('clipOffset');
});

test('createFeedInteractionInput fills the member of each interaction type', () => {
  // "Shelf" has no mapping of its own; the explicit graphqlType is what makes this item
  // acceptable.
  const ad: FeedInteractionItem = { type: 'Shelf', id: 'a1', graphqlType: 'AD' };
  const inputs = [
    createFeedInteractionInput({ interactionType: 'FEED_SHARE', item: ad, platform: 'VEXORA' }),
    createFeedInteractionInput({ interactionType: 'FEED_PAUSE', item: ad, contentOffset: 5 }),
    createFeedInteractionInput({
      interactionType: 'FEED_SWITCH_LOCATION',
      fromFeedLocation: 'LIVE',
      fromSessionID: '1',
      toFeedLocation: 'CLIPS',
      toSessionID: '2',
    }),
  ];
  expect(inputs).toMatchObject([
    { feedShareInput: { itemID: 'a1', itemType: 'AD', platform: 'VEXORA' } },
    { feedPauseInput: { secondsWatched: 5 } },
    { feedSwitchLocationInput: { fromFeedLocation: 'LIVE', toSessionID: '2' } },
  ]);
});

// Both failures happen after the sequence number was taken: the calls use 1 and 2, which makes the
// next number 3. For that the counter has to stand at 0 when the test begins.
test('createFeedInteractionInput rejects an unknown type, and uses up its sequence number', () => {
  const item = { type: 'FeedShelf', id: '1' };
  expect(() => createFeedInteractionInput({ interactionType: 'FEED_LIKE', item })).toThrow(
    'Unsupported item type: FeedShelf',
  );
  // "constructor" is inherited by every plain object, so a lookup that didn't insist on own keys
  // would find something here and not report the type as unknown.
  expect(() =>
    createFeedInteractionInput({ interactionType: 'constructor' as 'FEED_LIKE', item: CLIP }),
  ).toThrow('Unsupported interaction type: constructor');
  expect(getNextSequenceNumber()).toBe(3);
});

test('createFeedInteractionContext names the channel and the category', () => {
  // The game has no displayName, so its name is used. Its missing slug leaves no categorySlug.
  expect(createFeedInteractionContext(STREAM, { country: 'BR' })).toEqual({
    country: 'BR',
    platform: 'web',
    pageviewLocation: 'mobile_discovery_feed',
    pageviewMedium: 'web',
    channelID: '7',
    channelName: 'Mira',
    categoryID: 'g',
    categoryName: 'Chess',
  });
});

/**
 * The batcher reads nothing but the id of an interaction, which is why the cast is enough.
 */
const interaction = (index: number) => ({ interactionID: `i${index}` }) as FeedInteractionInput;
const idsOf = (interactions: FeedInteractionInput[]) =>
  interactions.map(({ interactionID }) => interactionID);

/**
 * Builds a batcher whose upload records every batch and accepts all ids except the refused ones.
 * The options are spread last, so a test that brings its own onFlush replaces this one, and
 * `batches` and `sizes` then stay empty.
 */
function setUp(refused: string[] = [], options: Partial<InteractionBatcherOptions> = {}) {
  const batches: { ids: string[]; isFinalBatch: boolean }[] = [];
  const log = vi.fn();
  const batcher = new InteractionBatcher({
    onFlush: async (interactions, { isFinalBatch }) => {
      const ids = idsOf(interactions);
      batches.push({ ids, isFinalBatch });
      return ids.filter((id) => !refused.includes(id));
    },
    logger: { log },
    ...options,
  });
  // Numbering restarts at i0 with each call, so a second call repeats earlier ids.
  const add = (count: number) => {
    for (let index = 0; index < count; index++) batcher.add(interaction(index));
  };
  return { batcher, batches, log, add, sizes: () => batches.map(({ ids }) => ids.length) };
}

test('InteractionBatcher drains a long queue one batch an interval', async () => {
  const { add, sizes } = setUp();
  // The hundredth add fills a batch and sends it within the same call. The other 150 find an
  // upload running, so they wait until it settles and a new interval of 1,000 ms has passed: hence
  // 100, 100 and 50.
  add(250);
  expect(sizes()).toEqual([100]);
  await vi.advanceTimersByTimeAsync(999);
  expect(sizes()).toEqual([100]);
  await vi.advanceTimersByTimeAsync(1);
  expect(sizes()).toEqual([100, 100]);
  await vi.advanceTimersByTimeAsync(1_000);
  expect(sizes()).toEqual([100, 100, 50]);
  await vi.advanceTimersByTimeAsync(5_000);
  expect(sizes()).toHaveLength(3);
});

test('InteractionBatcher tries a rejected interaction three times in all', async () => {
  const { add, batches, log } = setUp(['i1', 'i2']);
  add(4);
  await vi.advanceTimersByTimeAsync(10_000);
  // Rejected entries go back to the front of the queue one by one, which reverses them: i1 is put
  // back first and i2 then lands before it. The next round turns them round again.
  expect(batches.map(({ ids }) => ids)).toEqual([
    ['i0', 'i1', 'i2', 'i3'],
    ['i2', 'i1'],
    ['i1', 'i2'],
  ]);
  expect(log.mock.calls).toEqual([
    ['warn', 'Dropping interaction i1 after 3 failed attempts'],
    ['warn', 'Dropping interaction i2 after 3 failed attempts'],
  ]);
});

test('InteractionBatcher reports a failed batch, and sends it again', async () => {
  const error = new Error('offline');
  // The first upload rejects and later ones accept everything, so exactly two calls are expected.
  // A failed upload counts as an attempt for every interaction in it.
  const onFlush = vi.fn(async (all: FeedInteractionInput[]) => idsOf(all)).mockRejectedValueOnce(error);
  const reportError = vi.fn();
  const { add, log } = setUp([], { onFlush, reportError });
  add(2);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(onFlush).toHaveBeenCalledTimes(2);
  expect(log).toHaveBeenCalledWith('error', 'Flush failed', error);
  expect(reportError).toHaveBeenCalledWith(error, { category: 'interaction-batcher' });
});

test('InteractionBatcher uses up no attempt without a network', async () => {
  const { add, sizes } = setUp();
  setNetworkType('none');
  add(3);
  // Offline, the timer keeps coming round each second without taking anything off the queue. Were
  // these real attempts, the limit of three would have dropped all the interactions long before
  // the ten seconds are over.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(sizes()).toEqual([]);
  setNetworkType('wifi');
  await vi.advanceTimersByTimeAsync(1_000);
  expect(sizes()).toEqual([3]);
});

test('InteractionBatcher: destroy sends everything at once and nothing afterwards', async () => {
  const { batcher, add, batches, log } = setUp(['i3']);
  // One short of the batch size of 100, so nothing has left before destroy is called.
  add(99);
  const done = batcher.destroy();
  // Checked before the await on purpose: an idle batcher must hand over its last batch
  // synchronously, as the page may not live until the next turn.
  expect(batches).toEqual([{ ids: expect.objectContaining({ length: 99 }), isFinalBatch: true }]);
  await done;
  add(1);
  await batcher.destroy();
  await vi.advanceTimersByTimeAsync(10_000);
  // The refused i3 isn't queued again, because nothing would come after the final batch to carry
  // it.
  expect([batches.length, batcher.getQueueLength()]).toEqual([1, 0]);
  expect(log).toHaveBeenCalledWith('warn', 'Cannot add interaction to destroyed batcher');
});

test('InteractionBatcher: destroy during an upload loses neither the queue nor the retries', async () => {
  const answers: ((ids: string[]) => void)[] = [];
  const batches: string[][] = [];
  // With a batch size of 3, the third add sends i0 to i2, and i3 and i4 wait behind that upload.
  const { batcher, add } = setUp([], {
    maxBatchSize: 3,
    onFlush: (interactions) => {
      batches.push(idsOf(interactions));
      return new Promise((resolve) => void answers.push(resolve));
    },
  });
  add(5);
  const done = batcher.destroy();
  // Destroy has to wait for the upload in flight, so even two seconds bring no second batch.
  await vi.advanceTimersByTimeAsync(2_000);
  expect(batches).toEqual([['i0', 'i1', 'i2']]);
  // Leaves out i1, which goes back to the front of the queue and so leads the final batch, ahead
  // of i3 and i4.
  answers[0]?.(['i0', 'i2']);
  await vi.advanceTimersByTimeAsync(0);
  expect(batches[1]).toEqual(['i1', 'i3', 'i4']);
  // Accepting nothing still has to end the destroy with an empty queue, since a final batch is not
  // retried.
  answers[1]?.([]);
  await done;
  expect(batcher.getQueueLength()).toBe(0);
});

/**
 * Stands in for the reporter, with a fresh set of mocks for each test.
 */
function createReporter() {
  return { reportWatch: vi.fn(), reportPause: vi.fn(), reportUnpause: vi.fn() };
}

test('createFeedWatchMeter counts up to its maximum', () => {
  const reporter = createReporter();
  const onMaxReached = vi.fn();
  const options = {
    reporter,
    item: CLIP,
    // A fraction on purpose: the offsets expected below are the whole second, 7.
    getPosition: () => 7.9,
    isMuted: true,
    watchBreakpoints: null,
    maxSeconds: 10,
    onMaxReached,
  };
  const meter = createFeedWatchMeter(options);
  // Neither of these may be reported, as the meter hasn't started; reportUnpause is expected once,
  // for the resume that follows the real pause.
  meter.pause();
  meter.resume();
  meter.start();
  vi.advanceTimersByTime(2_600);
  meter.tick();
  meter.report('INTERVAL');
  vi.advanceTimersByTime(1_500);
  meter.pause();
  meter.pause();
  meter.resume();
  meter.resume();
  vi.advanceTimersByTime(2_000);
  meter.report('INTERVAL');
  // These 20 seconds alone exceed the maximum of 10. Two ticks follow, yet onMaxReached may run
  // just once.
  vi.advanceTimersByTime(20_000);
  meter.tick();
  meter.tick();
  meter.report('EXIT');

  // The meter is asked for three reports, but two are expected to reach the reporter. The first
  // covers 2.6 seconds, counted as 2 whole ones, all of them muted.
  expect(reporter.reportWatch.mock.calls.map(([, watch]) => watch)).toMatchObject([
    { clipOffset: 7, totalSecondsWatched: 2, muteDurationSeconds: 2, secondsSinceLastWatch: 0 },
    { secondsSinceLastWatch: 2 },
  ]);
  expect(reporter.reportPause.mock.calls).toEqual([
    [CLIP, 7],
    [CLIP, 7],
  ]);
  expect(reporter.reportUnpause).toHaveBeenCalledTimes(1);
  expect(onMaxReached).toHaveBeenCalledTimes(1);
});

test('createFeedWatchMeter counts the same when the phone’s clock is put right', () => {
  const reporter = createReporter();
  const meter = createFeedWatchMeter({
    reporter,
    item: CLIP,
    getPosition: () => 0,
    isMuted: false,
    watchBreakpoints: null,
    maxSeconds: 600,
  });
  meter.start();
  // The wall clock jumps an hour ahead and later an hour back, while 3 seconds really pass each
  // time. An hour is far beyond the maximum of 600, so a jump must not count as watching; 6
  // seconds are expected.
  for (const hours of [1, -1]) {
    vi.advanceTimersByTime(3_000);
    vi.setSystemTime(Date.now() + hours * 3_600_000);
    meter.tick();
  }
  expect(meter.secondsWatched()).toBe(6);
});

test('useFeedWatchReporting reports an item while it plays, and when the next one takes its place', () => {
  const reporter = createReporter();
  const watch = { reporter, getPosition: () => 0, isMuted: false, maxSeconds: 60, isPlaying: true };
  const common = { ...watch, watchBreakpoints: null };
  // With breakpoints the interval reports are expected at 3 and 10 seconds. The new item then
  // arrives at 12.5, which closes this one with an EXIT at 12.
  const first: FeedWatchReportingOptions = {
    ...watch,
    watchBreakpoints: [3, 10],
    item: CLIP,
    impressionID: 'a',
  };
  const { rerender, unmount } = renderHook(useFeedWatchReporting, { initialProps: first });
  vi.advanceTimersByTime(12_500);
  rerender({ ...common, item: STREAM, impressionID: 'b' });
  vi.advanceTimersByTime(3_000);
  // The 30 seconds of this pause must not count. The stream plays 3 seconds before it and 30 after
  // it, so it exits at 33, with one interval report at 30 on the way.
  rerender({ ...common, item: STREAM, impressionID: 'b', isPlaying: false });
  vi.advanceTimersByTime(30_000);
  rerender({ ...common, item: STREAM, impressionID: 'b' });
  vi.advanceTimersByTime(30_000);
  unmount();
  expect(
    reporter.reportWatch.mock.calls.map(([item, { totalSecondsWatched, reason }]) => [
      item.id,
      totalSecondsWatched,
      reason,
    ]),
  ).toEqual([
    ['c1', 3, 'INTERVAL'],
    ['c1', 10, 'INTERVAL'],
    ['c1', 12, 'EXIT'],
    ['s1', 30, 'INTERVAL'],
    ['s1', 33, 'EXIT'],
  ]);
});
