/*
 * Checks the feed's wait samples, latency decisions, pageviews and switch reports by replaying
 * short sequences of events and comparing the whole output. The wait trackers run on a hand-set
 * clock, so their samples have exact start and end times. The hooks are driven by rerendering with
 * new props, and most steps that must stay silent are proved by the absence of an entry in the
 * expected list.
 */
import { render, renderHook } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { createTestPlatform, TestProviders } from '#test/kit';
import type { FeedEntryReferral, FeedLocation } from '../model';
import { createFeedLatencyNavigation } from './latency';
import { FeedPageviews, useFeedPageviewTracking } from './page-views';
import { useFeedSwitchLocation } from './switch-location';
import { createFeedWaits } from './use-free-scroll-cwt';
import { type CwtSample, createFreeScrollCwtTracker, createSwipeCwtTracker } from './wait-trackers';

function recordSamples() {
  const samples: string[] = [];
  const time = { now: 0 };
  // Each sample becomes one string, so a single comparison covers the item, the key, both times
  // and the order of emission.
  const emit = ({ key, itemId, startTimestamp, endTimestamp }: CwtSample) =>
    void samples.push(`${itemId} ${key} ${startTimestamp}-${endTimestamp}`);
  // The clock reads time.now at each call, so a test moves time by assigning to it.
  return { samples, time, options: [emit, () => time.now] as const };
}

it('createFreeScrollCwtTracker measures from the second card on, one sample per wait', () => {
  const { samples, time, options } = recordSamples();
  const tracker = createFreeScrollCwtTracker(...options);
  tracker.onItemFocused('a', true);
  tracker.onItemViewable('a', true);
  tracker.onVideoPlaying('a');
  tracker.onItemViewable('b', false);
  time.now = 10;
  tracker.onItemFocused('b', false);
  time.now = 20;
  // One poster ends two waits: b came into view at 0 and into focus at 10, which gives 0-20 and
  // 10-20.
  tracker.onThumbnailLoaded('b');
  tracker.onTapToPlay('b');
  time.now = 30;
  // NaN is no usable timestamp, so the sample ends at the clock's 30. It starts at the tap at 20,
  // not at the focus at 10. The repeated call below adds nothing.
  tracker.onVideoPlaying('b', Number.NaN);
  tracker.onVideoPlaying('b');
  tracker.onThumbnailLoaded('c');
  tracker.onItemFocused('c', false);
  // Losing focus drops c's video wait, so the playback that follows gives no sample.
  tracker.onItemUnfocused('c');
  tracker.onVideoPlaying('c');
  tracker.onItemUnviewable('a');
  tracker.onItemViewable('a', true);
  tracker.reset();
  // After the reset, d counts as a first card again and gives no sample, though its poster is
  // ready.
  tracker.onItemFocused('d', true);
  expect(samples).toEqual([
    'b feed-thumbnail-scroll-cwt 10-20',
    'b feed-thumbnail-viewable-cwt 0-20',
    'b feed-video-scroll-cwt 20-30',
    'c feed-thumbnail-scroll-cwt 30-30',
    'a feed-thumbnail-viewable-cwt 30-30',
  ]);
});

it('createFeedWaits measures a row that is still on screen when the viewer returns, and none while the feed is covered', () => {
  const reportCustomEvent = vi.fn();
  const waits = createFeedWaits({ reportCustomEvent });
  waits.setFocus('live', 'a');
  waits.onVisibleRows(['a', 'b']);
  waits.setFocus(undefined, undefined);
  // The phone turns over the covered feed.
  waits.onThumbnailLoaded('c');
  // Row c is visible with its poster loaded, but there is no focus, so nothing may be reported for
  // it.
  waits.onVisibleRows(['c']);
  waits.setFocus('live', 'a');
  waits.onVisibleRows(['a', 'b']);
  waits.onThumbnailLoaded('b');
  // The outer array must match in length too, so this also proves that b's wait is the only one
  // reported.
  expect(reportCustomEvent.mock.calls).toMatchObject([[{ key: 'feed-thumbnail-viewable-cwt' }]]);
});

it('createSwipeCwtTracker forgets invalidated posters and abandoned videos', () => {
  const { samples, time, options } = recordSamples();
  const tracker = createSwipeCwtTracker(...options);
  tracker.onItemActivated('a', true);
  tracker.onThumbnailLoaded('b');
  // Without this, b's poster would count as ready on activation and the sample would be 0-0
  // instead of 0-10.
  tracker.onThumbnailInvalidated('b');
  tracker.onItemActivated('b', false);
  time.now = 10;
  tracker.onThumbnailLoaded('b');
  // A valid timestamp wins over the clock: the video wait ends at 7 although the clock reads 10.
  tracker.onVideoPlaying('b', 7);
  tracker.onItemActivated('c', true);
  tracker.onVideoAbandoned('c');
  tracker.onVideoPlaying('c');
  expect(samples).toEqual([
    'b feed-thumbnail-swipe-cwt 0-10',
    'b feed-swipe-cwt 0-7',
    'c feed-thumbnail-swipe-cwt 10-10',
  ]);
});

const START = { tab: 1, subfeedId: 'a' as string | null, initialSubfeedReady: true, generation: 0 };

it.each([
  [undefined, [{ tab: 2 }], { kind: 'reset', returning: false }],
  [undefined, [{ tab: 2 }, { tab: 1 }], { kind: 'reset', returning: true }],
  [2, [{ tab: 2 }], { kind: 'retarget', returning: false }],
  [1, [{ generation: 1 }], { kind: 'retarget', returning: false }],
  [undefined, [{ generation: 1 }], { kind: 'none' }],
  [undefined, [{ subfeedId: 'b' }], { kind: 'reset', returning: false }],
  [undefined, [{ subfeedId: null }], { kind: 'none' }],
  [undefined, [{ initialSubfeedReady: false }, { subfeedId: 'b' }], { kind: 'none' }],
])('createFeedLatencyNavigation: a host entry to %s, then %j', (hostTab, changes, decision) => {
  const navigation = createFeedLatencyNavigation(START);
  if (hostTab) navigation.markHostEntry(hostTab);
  // Each change is applied to START, not to the change before it, and only the last decision is
  // compared. In the last case, the second step therefore brings initialSubfeedReady back to true
  // along with the new subfeed, which is no switch.
  expect(changes.map((change) => navigation.settle({ ...START, ...change })).at(-1)).toEqual(decision);
});

it('FeedPageviews comes before the reports of the cards after it', () => {
  const { platform, events } = createTestPlatform();
  function Card() {
    useLayoutEffect(() => platform.analytics.track('card'), []);
    return null;
  }
  // Card mounts anew at each showing, while FeedPageviews stays mounted. React runs the layout
  // effects of siblings in order, so a pageview sent from a passive effect would come after the
  // card's event.
  const showing = (visible: boolean) => (
    <TestProviders platform={platform}>
      <FeedPageviews location="home" visible={visible} />
      {visible && <Card />}
    </TestProviders>
  );
  const { rerender } = render(showing(true));
  rerender(showing(false));
  rerender(showing(true));
  expect(events.map(({ event }) => event)).toEqual(['pageview', 'card', 'pageview', 'card']);
});

it('useFeedPageviewTracking tracks new locations, new referrals and returns', () => {
  const { platform, events } = createTestPlatform();
  const page = { location: 'live', visible: true, entryReferral: undefined as FeedEntryReferral | undefined };
  const { rerender } = renderHook(useFeedPageviewTracking, {
    initialProps: page,
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  const entryReferral = { medium: 'push' };
  for (const change of [
    { entryReferral },
    { visible: true },
    { visible: false },
    { visible: true },
    { location: 'clips' },
  ]) {
    // Changes add up on the shared object, so the same referral is still passed on the later
    // renders. The return to view reports "live home", which shows that a referral counts once.
    Object.assign(page, change);
    rerender({ ...page });
  }
  // Six renders give four pageviews: the unchanged render and the hiding add none.
  expect(events.map(({ properties }) => `${properties.location} ${properties.medium}`)).toEqual([
    'live home',
    'live push',
    'live home',
    'clips home',
  ]);
});

it('useFeedSwitchLocation waits for the destination’s session, and ignores the Following tab', () => {
  const reporter = { reportSwitchLocation: vi.fn() };
  const at = (feedLocation: FeedLocation, feedSessionID: string | null, isFollowingTab = false) => ({
    feedLocation,
    feedSessionID,
    isFollowingTab,
    reporter,
  });
  const { rerender } = renderHook(useFeedSwitchLocation, { initialProps: at('LIVE', 'l') });
  // Passing through the Following tab and back to the same session reports nothing. CLIPS is held
  // back until it has session c, and the later session d is no new switch because the location
  // stays the same.
  for (const next of [
    at('UNKNOWN', null, true),
    at('LIVE', 'l'),
    at('CLIPS', null),
    at('CLIPS', 'c'),
    at('CLIPS', 'd'),
  ]) {
    rerender(next);
  }
  expect(reporter.reportSwitchLocation.mock.calls).toEqual([
    [{ fromFeedLocation: 'LIVE', fromSessionID: 'l', toFeedLocation: 'CLIPS', toSessionID: 'c' }],
  ]);
});
