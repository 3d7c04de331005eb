/*
 * Exercises the feed's start: reading the host's preload and using it once, deferring the first
 * load, withdrawing the preload when its viewer leaves, and holding the feed behind the host's
 * cover. Fake timers are installed before each test, so the deferral test can place the clock
 * relative to `BUNDLE_EVAL_START` and step over the fallback. The parse memo and the set of used
 * preloads are module state and carry over from test to test.
 */
import { act, render, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { BUNDLE_EVAL_START } from '#app/platform';
import {
  FEED_COLD_LOAD_DEFER_FALLBACK_MS,
  FeedCoverGate,
  PreloadedFeedProvider,
  parsePreloadedFeed,
  takePreloadedFeed,
  useDeferFeedColdLoad,
  useFeedMountedAfterCover,
  usePreloadedShell,
} from '.';

beforeEach(() => void vi.useFakeTimers());

it('parsePreloadedFeed reads both formats of the host’s preload', () => {
  const feedItems = { edges: [] };
  // The page may sit at the top level or under `data`; with `data: null` the parser falls back on
  // the top level.
  for (const text of [{ feedItems }, { data: { feedItems } }, { data: null, feedItems }]) {
    expect(parsePreloadedFeed(JSON.stringify(text))).toEqual(feedItems);
  }
  // Broken JSON is caught, `null` has no payload and `{}` has no page, so all three end as null.
  for (const text of ['{', 'null', '{}']) expect(parsePreloadedFeed(text)).toBeNull();
});

it('takePreloadedFeed returns it once, and never for another viewer', () => {
  const text = (currentUser?: object) => JSON.stringify({ feedItems: { edges: [] }, currentUser });
  const orlas = text({ id: '1' });
  // The refusals come first on purpose: a refused call does not mark the text as used, so the
  // matching viewer can still take it below.
  expect(takePreloadedFeed(orlas, { isLoggedIn: false })).toBeNull();
  expect(takePreloadedFeed(orlas, { isLoggedIn: true, userId: '2' })).toBeNull();
  // A preload that names nobody was fetched signed out, so it is refused to a signed-in viewer.
  expect(takePreloadedFeed(text(), { isLoggedIn: true, userId: '1' })).toBeNull();
  // With the id still unknown, being signed in is enough for a preload that names a user.
  expect(takePreloadedFeed(orlas, { isLoggedIn: true })).not.toBeNull();
  expect(takePreloadedFeed(orlas, { isLoggedIn: true })).toBeNull();
});

const launchedElsewhere = {
  isLaunchDestination: false,
  launchConsumed: false,
  feedVisible: false,
  mountedAfterCover: false,
  hostReportsCover: false,
};

it('useDeferFeedColdLoad waits behind another surface, but only briefly while visible', () => {
  const renderWith = (change: Partial<typeof launchedElsewhere>) =>
    renderHook(useDeferFeedColdLoad, { initialProps: { ...launchedElsewhere, ...change } });
  const hidden = renderWith({});
  // A hidden feed starts no timer, so even 60 seconds, ten times the fallback, leave it deferred.
  act(() => void vi.advanceTimersByTime(10 * FEED_COLD_LOAD_DEFER_FALLBACK_MS));
  expect(hidden.result.current).toBe(true);
  hidden.rerender({ ...launchedElsewhere, feedVisible: true });
  expect(hidden.result.current).toBe(false);

  // Zero time has passed since the bundle started, so the feed counts as visible from launch and
  // gets the 6000 ms timer.
  vi.setSystemTime(BUNDLE_EVAL_START);
  const visible = renderWith({ feedVisible: true });
  expect(visible.result.current).toBe(true);
  act(() => void vi.advanceTimersByTime(FEED_COLD_LOAD_DEFER_FALLBACK_MS));
  expect(visible.result.current).toBe(false);

  // The viewer comes to the feed from the surface that the app was launched into.
  vi.setSystemTime(BUNDLE_EVAL_START + FEED_COLD_LOAD_DEFER_FALLBACK_MS + 1);
  // 6001 ms is past the limit of 6000, so the viewer counts as returned and the visible feed loads
  // at once.
  expect(renderWith({ feedVisible: true }).result.current).toBe(false);
  // Having returned is not enough by itself: the feed must also be visible.
  expect(renderWith({}).result.current).toBe(true);
  expect(renderWith({ isLaunchDestination: true }).result.current).toBe(false);
  expect(renderWith({ hostReportsCover: true }).result.current).toBe(false);
});

it('usePreloadedShell gives nothing to the next viewer, even before their id is known', () => {
  const text = JSON.stringify({ currentUser: { id: '1' }, storyPreviewsWithOrder: 'stories' });
  const Shell = ({ viewer }: { viewer: { isLoggedIn: boolean } }) => (
    <>{usePreloadedShell(viewer)?.storyPreviewsWithOrder}</>
  );
  const { container, rerender } = render(null);
  const shownTo = (isLoggedIn: boolean) => {
    // Rerendering into the same root keeps the provider's state, which has to remember that the
    // viewer left.
    rerender(
      <PreloadedFeedProvider preloadedFeed={text} viewer={{ isLoggedIn }}>
        <Shell viewer={{ isLoggedIn }} />
      </PreloadedFeedProvider>,
    );
    return container.textContent;
  };
  // Before the stored token is read, signed in, logged out, and signed in as somebody.
  expect([false, true, false, true].map(shownTo)).toEqual(['', 'stories', '', '']);
});

it('FeedCoverGate renders the feed once the cover has gone, and never hides it again', () => {
  let isCovered = true;
  const listeners = new Set<() => void>();
  const cover = {
    isCovered: () => isCovered,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return { remove: () => void listeners.delete(listener) };
    },
  };
  const setCovered = (value: boolean) =>
    act(() => {
      isCovered = value;
      for (const listener of listeners) listener();
    });
  const Feed = () => <>{useFeedMountedAfterCover() ? 'feed after cover' : 'feed'}</>;
  const { container } = render(
    <FeedCoverGate enabled cover={cover} placeholder="soon">
      <Feed />
    </FeedCoverGate>,
  );
  expect(container.textContent).toBe('soon');
  setCovered(false);
  // Whether the feed was held back is fixed at the gate's first render, so it still reads true
  // after the cover has gone.
  expect(container.textContent).toBe('feed after cover');
  setCovered(true);
  // No listener is left, so a later cover cannot reach the gate.
  expect([container.textContent, listeners.size]).toEqual(['feed after cover', 0]);
});
