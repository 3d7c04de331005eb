import { render, renderHook } from '@testing-library/react';
import { createElement, useInsertionEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createRecordingAnalytics } from '../../../../test/kit/platform';
import { createActiveCardStore } from '../focus';
import type { FeedSession } from '../store';
import { adEdge, edgeOf, streamEdge } from '../testing/edges';
import { createFeedItemTracking, type FeedTrackingInputs } from './item-tracking';
import type { FeedInteractionReporter } from './reporter';
import { followActiveCard, useFeedItemTracking } from './use-item-tracking';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

const shelf = edgeOf({ __typename: 'FeedShelf', items: [] } as never);

function setUp(
  more: Partial<FeedTrackingInputs> = {},
  edges = Array.from({ length: 8 }, (_, n) => streamEdge(n)),
) {
  const { events, track } = createRecordingAnalytics();
  const impressions: (string | undefined)[] = [];
  const inputs: FeedTrackingInputs = {
    track,
    reporter: {
      reportImpression: ({ id }) => void impressions.push(id),
      reportNavLivestream() {},
      reportCompletion() {},
    } as Partial<FeedInteractionReporter> as FeedInteractionReporter,
    session: {
      key: 'live',
      feedLocation: 'LIVE',
      filteredEdges: edges,
      recapCards: [],
      requestIdByContentId: new Map(),
    } as Partial<FeedSession> as FeedSession,
    feedSessionId: 'backend',
    freeScroll: false,
    isFollowingTab: false,
    activeIndex: 0,
    feedVisible: true,
    feedFocusId: 'focus',
    dualFormatArm: 'control',
    ...more,
  };
  /** Returns and clears the events tracked so far, each as "event position reason". */
  const told = () =>
    events
      .splice(0)
      .map(({ event, properties }) =>
        [event, properties?.item_position, properties?.end_with ?? properties?.click_subsection]
          .filter((part) => part !== undefined)
          .join(' '),
      );
  return { inputs, tracking: createFeedItemTracking(() => inputs), events, told, impressions };
}

it('createFeedItemTracking reports cards one after another in a paged list', () => {
  const { inputs, tracking, told } = setUp();
  const goTo = (change: Partial<FeedTrackingInputs>) => {
    Object.assign(inputs, change);
    tracking.onFeedChange();
    return told();
  };
  expect(goTo({ activeIndex: 2 })).toEqual(['item_display 2']);
  expect(goTo({ activeIndex: 3 })).toEqual(['item_display_end 2 swipe_up', 'item_display 3']);
  expect(goTo({ activeIndex: 2 })).toEqual(['item_display_end 3 swipe_down', 'item_display 2']);
  const category = { ...inputs.session, key: 'live:chess' } as FeedSession;
  expect(goTo({ session: category })).toEqual(['item_display_end 2 subfeed_change', 'item_display 2']);
  const clips = { ...inputs.session, key: 'clips', feedLocation: 'CLIPS' } as FeedSession;
  expect(goTo({ session: clips, activeIndex: 0 })).toEqual(['item_display_end 2 out', 'item_display 0']);
  expect(goTo({ isFollowingTab: true })).toEqual(['item_display_end 0 out']);
});

it('createFeedItemTracking reports a card that takes the active position, and none while the feed is hidden', () => {
  const { inputs, tracking, told } = setUp();
  const show = (filteredEdges: FeedSession['filteredEdges']) => {
    inputs.session = { ...inputs.session, filteredEdges } as FeedSession;
    tracking.onFeedChange();
    return told();
  };
  const [first, second] = [streamEdge(1), streamEdge(2)];
  expect(show([first])).toEqual(['item_display 0']);
  expect(show([first, second])).toEqual([]);
  expect(show([second])).toEqual(['item_display_end 0 out', 'item_display 0']);
  // A refresh empties the list first.
  expect(show([])).toEqual(['item_display_end 0 out']);
  inputs.feedVisible = false;
  expect(show([first])).toEqual([]);
  inputs.feedVisible = true;
  tracking.onVisibilityChange();
  expect(told()).toEqual(['item_display 0']);
});

it('createFeedItemTracking reports each row from when it appears until it leaves', () => {
  const getPage = () => ({ location: 'home', page_session_id: 'feed' });
  const { inputs, tracking, told, events } = setUp({ freeScroll: true, getPage });
  tracking.onVisibleIndexesChanged([0, 1, 2]);
  expect(told()).toEqual(['item_display 0', 'item_display 1', 'item_display 2']);
  inputs.getPage = () => ({ location: 'theater_mode', page_session_id: 'theatre' });
  vi.advanceTimersByTime(1500);
  tracking.onVisibleIndexesChanged([2, 3]);
  expect(events[0]?.properties).toMatchObject({
    display_duration: 1500,
    end_status: 'playing',
    page_session_id: 'feed',
  });
  expect(told()).toEqual(['item_display_end 0 swipe_up', 'item_display_end 1 swipe_up', 'item_display 3']);
  tracking.onVisibleIndexesChanged([1, 2]);
  expect(told()).toEqual(['item_display_end 3 swipe_down', 'item_display 1']);
});

it('createFeedItemTracking ends the displays when a channel opens, and reports them again after the return', () => {
  const { inputs, tracking, told, impressions } = setUp({ freeScroll: true });
  tracking.onVisibilityChange();
  tracking.onVisibleIndexesChanged([0]);
  told();
  Object.assign(inputs, { feedVisible: false, isLeavingForChannel: true });
  tracking.onVisibilityChange();
  expect(told()).toEqual(['item_display_end 0 channel_click']);
  impressions.length = 0;
  // The phone turns over the covered feed.
  tracking.reportItemImpression(3);
  tracking.reportSkippedImpressions(0, 3);
  expect(impressions).toEqual([]);
  inputs.feedVisible = true;
  tracking.onVisibilityChange();
  expect(told()).toEqual(['item_display 0']);
  expect(impressions).toEqual(['0']);
});

it('createFeedItemTracking reports the impression of every card that was passed, once, and of no ad', () => {
  const edges = [0, 1, 2, 3, 4, 5].map((n) => (n === 3 ? adEdge('ad') : streamEdge(n)));
  const { inputs, tracking, impressions } = setUp({}, edges);
  tracking.reportItemImpression(1);
  tracking.reportItemImpression(1);
  tracking.reportSkippedImpressions(1, 5);
  tracking.reportSkippedImpressions(5, 1);
  expect(impressions).toEqual(['1', '2', '4']);
  inputs.feedSessionId = null;
  tracking.reportItemImpression(5);
  expect(impressions).toHaveLength(3);
});

it('createFeedItemTracking reports a tap with the same ids as the display', () => {
  const { tracking, events, told } = setUp({ freeScroll: true, clipDiscoverySurface: 'link' }, [
    streamEdge(1),
    shelf,
  ]);
  tracking.onVisibleIndexesChanged([0, 1]);
  const [shown] = events.splice(0);
  tracking.trackItemClick('watch_stream');
  const [tapped] = events.splice(0);
  const { feed_focus_id, item_tracking_id } = shown?.properties ?? {};
  expect(tapped?.properties).toMatchObject({
    feed_focus_id,
    item_tracking_id,
    click_subsection: 'watch_stream',
    has_commerce_indicator: false,
  });
  tracking.trackItemClick('next', { itemPosition: 1 });
  expect(told()).toEqual([]);
  tracking.trackItemClick('reload', { subsection: 'unable_to_load' });
  expect(events[0]?.properties).toMatchObject({ item_subsection: 'unable_to_load' });
  expect(events[0]?.properties).not.toHaveProperty('channel_id');
});

it('followActiveCard reports a fling’s cards once it has slowed, and none for a change of tab', () => {
  const { tracking, impressions } = setUp({ freeScroll: true });
  const activeCard = createActiveCardStore();
  followActiveCard(activeCard, tracking);
  activeCard.setState({ activeTab: 2, activeIndex: 5 });
  expect(impressions).toEqual([]);
  const { setActiveIndex, setMountEligible } = activeCard.getState();
  setMountEligible(false);
  for (const index of [6, 7, 4, 3]) setActiveIndex(index);
  expect(impressions).toEqual([]);
  setMountEligible(true);
  expect(impressions).toEqual(['3', '4', '5', '6', '7']);
});

it('useFeedItemTracking reports the first card as soon as there is one', () => {
  const { inputs, impressions } = setUp({ freeScroll: true, feedSessionId: null });
  const activeCard = createActiveCardStore();
  const { rerender } = renderHook(
    ({ feedSessionId }: { feedSessionId: string | null }) =>
      useFeedItemTracking(() => inputs, activeCard, { feedKey: 'live', feedSessionId, feedVisible: true }),
    { initialProps: { feedSessionId: null as string | null } },
  );
  inputs.feedSessionId = 'backend';
  rerender({ feedSessionId: 'backend' });
  expect(impressions).toEqual(['0']);
});

it('useFeedItemTracking ends the displays before the session of the next viewer begins', () => {
  const { inputs, tracking: _, told } = setUp();
  const heard: string[] = [];
  const Feed = () => {
    useFeedItemTracking(() => inputs, createActiveCardStore(), { feedKey: 'live', feedVisible: true });
    return null;
  };
  const Root = ({ viewer }: { viewer: string }) => {
    useInsertionEffect(() => void heard.push(...told(), `session of ${viewer}`));
    return createElement(Feed, { key: viewer });
  };
  const { rerender } = render(createElement(Root, { viewer: 'mira' }));
  rerender(createElement(Root, { viewer: 'noor' }));
  expect(heard).toEqual(['session of mira', 'item_display 0', 'item_display_end 0 out', 'session of noor']);
});
