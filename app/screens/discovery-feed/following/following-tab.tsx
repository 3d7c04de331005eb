import { useCallback, useEffect } from 'react';
import { useOpenedOnce, useOpenSheet } from '#app/components';
import { clock, noop, useFlagBoolean, usePlatform, useStaleRefresh } from '#app/platform';
import {
  CommerceIndicatorStoreContext,
  WatchStreakIndicatorStoreContext,
  WatchStreakIndicatorVisibleContext,
} from '../indicators';
import type { FeedRecommendationsContext } from '../model';
import type { FeedNavigation } from '../navigation';
import {
  FEED_FOLLOWING_AVAILABILITY_NAME,
  resolveFollowingAvailability,
  useFeedAvailability,
} from '../tracking';
import { liveCells, moderatedCells, sectionCells } from './cells';
import { type RefreshStateListener, useFollowingTabData } from './data';
import { useFollowingSort } from './header';
import { FollowingRowsVisibleProvider, FollowingWatchStreakVisibleProvider } from './impressions';
import { FollowingList, type FollowingScrollProps } from './list';
import { type ChannelMenuTarget, FollowingChannelMenu } from './menu';
import { FollowingEmpty, FollowingError, FollowingSignedOut, FollowingTabPlaceholder } from './states';
import { useRowActions } from './use-row-actions';

const FOLLOWING_AD_PREWARM_FLAG = 'discovery-feed-following-ad-prewarm';

/** An older list names streams that have ended, and may lack the one that the viewer waits for. */
const MAX_AGE_MS = 5 * 60_000;
/** The same while nobody is live: whoever waits for a stream looks again and again. */
const NOBODY_LIVE_MAX_AGE_MS = 15_000;

interface FollowingTabProps extends FollowingScrollProps {
  /** False while the feed holds back its first load. */
  mayLoad: boolean;
  /** Whether the viewer sees the tab now. */
  isFocused: boolean;
  context: FeedRecommendationsContext;
  navigation: FeedNavigation;
  /** False while the stories shelf has the pull. */
  canPullList: boolean;
  /** Receives the function that refreshes the tab, and null on unmount. */
  onRefreshHandle(handle: (() => void) | null): void;
  /** Called when the whole tab refreshes: by a pull, or because it is old. */
  onRefresh(): void;
  onRefreshStateChange?: RefreshStateListener;
  /** Called once content or an error has replaced the placeholder. */
  onSettled(): void;
}

/** The channels that the viewer follows, live ones first, with their videos and the followed categories. */
export function FollowingTab(props: FollowingTabProps) {
  const { mayLoad, isFocused, context, onRefreshHandle, onRefreshStateChange, onSettled } = props;
  const { isLoggedIn } = usePlatform().session;
  const sort = useFollowingSort();
  const data = useFollowingTabData({
    enabled: isLoggedIn && mayLoad,
    isFocused,
    context,
    sort: sort.streamSort,
    keepsOrder: sort.sortEnabled && sort.sortMethod === 'viewerCount',
    onRefresh: props.onRefresh,
    onRefreshStateChange,
  });
  const { pullRefreshFollowingTab } = data;
  const status = isLoggedIn ? data.status : 'signed-out';

  useEffect(() => {
    onRefreshHandle(() => void pullRefreshFollowingTab(false));
    return () => onRefreshHandle(null);
  }, [onRefreshHandle, pullRefreshFollowingTab]);
  useEffect(() => {
    if (status !== 'loading') onSettled();
  }, [status, onSettled]);
  useFeedAvailability(
    isFocused ? FEED_FOLLOWING_AVAILABILITY_NAME : undefined,
    resolveFollowingAvailability(isLoggedIn ? status : 'error'),
  );

  const refreshAll = () => data.refreshFollowingTab(true);
  const refresh = () => void refreshAll().catch(noop);
  const isReady = status === 'ready';
  const isNobodyLive = isReady && data.streams.length === 0;
  useStaleRefresh({
    isShown: isFocused,
    maxAgeAfterCoverMs: isNobodyLive ? NOBODY_LIVE_MAX_AGE_MS : MAX_AGE_MS,
    readAt: data.readAt,
    // So soon, the live channels are enough: reading all follows again can take many requests.
    refresh: () => data.refreshFollowingTab(!isNobodyLive || clock().now() - data.readAt() >= MAX_AGE_MS),
  });

  const openSheet = useOpenSheet();
  const { unfollowed: store } = data;
  const openMenu = useCallback(
    (target: ChannelMenuTarget) => openSheet(FollowingChannelMenu, target.channelId, { target, store }),
    [openSheet, store],
  );
  const actions = useRowActions(props.navigation, openMenu);
  const inputs = {
    data,
    sort,
    actions,
    hasBeenShown: useOpenedOnce(isFocused),
    prewarmsAd: useFlagBoolean(FOLLOWING_AD_PREWARM_FLAG, false),
  };
  const statusViews = {
    ready: null,
    loading: <FollowingTabPlaceholder animated={isFocused} />,
    error: <FollowingError onRetry={refresh} />,
    empty: <FollowingEmpty />,
    'signed-out': <FollowingSignedOut />,
  };

  return (
    <CommerceIndicatorStoreContext.Provider value={data.commerceStore}>
      <WatchStreakIndicatorStoreContext.Provider value={data.streakStore}>
        <WatchStreakIndicatorVisibleContext.Provider value={data.showsWatchStreaks}>
          <FollowingWatchStreakVisibleProvider value={data.showsWatchStreaks}>
            <FollowingRowsVisibleProvider value={isFocused}>
              <FollowingList
                cells={isReady ? [...liveCells(inputs), ...moderatedCells(inputs)] : []}
                keptCells={isReady ? sectionCells(inputs) : []}
                status={statusViews[status]}
                isVisible={isFocused}
                pull={{
                  enabled: props.canPullList && isLoggedIn,
                  refreshing: data.showsSpinner,
                  onRefresh: () => void pullRefreshFollowingTab(true),
                }}
                scrollRef={props.scrollRef}
                shelfGesture={props.shelfGesture}
                feedPinOffsetRef={props.feedPinOffsetRef}
                onScrollOffset={props.onScrollOffset}
              />
            </FollowingRowsVisibleProvider>
          </FollowingWatchStreakVisibleProvider>
        </WatchStreakIndicatorVisibleContext.Provider>
      </WatchStreakIndicatorStoreContext.Provider>
    </CommerceIndicatorStoreContext.Provider>
  );
}
