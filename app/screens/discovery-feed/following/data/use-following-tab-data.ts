import { useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { useAnsweredAt } from '#app/graphql';
import { useBlockedUserIds } from '#app/graphql/viewer';
import type { ReadResult } from '#app/platform';
import { useFeedServices } from '../../context';
import {
  canShowFollowingWatchStreak,
  useCommerceIndicatorStore,
  useFollowingWatchStreakFetchEnabled,
  useFollowingWatchStreakGate,
  useWatchStreakIndicatorStore,
  useWatchStreakIndicatorsPresent,
} from '../../indicators';
import type { FeedRecommendationsContext } from '../../model';
import { createUnfollowedChannelsStore } from '../stores';
import {
  LIVE_PAGE_SIZE,
  type LiveChannel,
  type LiveSort,
  liveChannelsOf,
  useFollowingLiveChannels,
} from './sections-query';
import { useReloadOnFollowChanges, useReturnOfUnfollowed } from './use-follow-changes';
import { useListedLiveChannels } from './use-listed-live-channels';
import { useLiveModChannels } from './use-live-mod-channels';
import { useMissedLiveChannels } from './use-missed-live-channels';
import { useOfflineAnswerGate } from './use-offline-answer-gate';
import { useOfflineFollows } from './use-offline-follows';
import { type RefreshStateListener, usePullRefresh } from './use-pull-refresh';
import { useViewedVideosSync } from './use-viewed-videos-sync';

interface FollowingTabDataOptions {
  /** Whether a viewer is signed in and the feed may load. */
  enabled: boolean;
  isFocused: boolean;
  context: FeedRecommendationsContext;
  sort: LiveSort;
  /** Whether the viewer has chosen the order. Streaks then don't change it. */
  keepsOrder: boolean;
  /** Called with each full refresh. */
  onRefresh(): void;
  onRefreshStateChange?: RefreshStateListener;
}

/** Adds channels to those that the service has sorted. Only the order by viewers tells where they belong. */
function withMissed(listed: readonly LiveChannel[], missed: readonly LiveChannel[], sort: LiveSort) {
  const all = [...listed];
  const viewersOf = ({ stream }: LiveChannel) => stream?.viewersCount ?? 0;
  for (const channel of missed) {
    const place = all.findIndex((other) => sort === 'VIEWER_COUNT' && viewersOf(other) < viewersOf(channel));
    all.splice(place < 0 ? all.length : place, 0, channel);
  }
  return all;
}

/** Puts the channels with a streak first. Those of further pages stay, or the rows would move under a viewer who scrolls. */
function withStreaksFirst(channels: readonly LiveChannel[], streaks: ReadonlyMap<string, unknown>) {
  const firstPage = channels.slice(0, LIVE_PAGE_SIZE);
  return [
    ...firstPage.sort((a, b) => Number(streaks.has(b.id)) - Number(streaks.has(a.id))),
    ...channels.slice(LIVE_PAGE_SIZE),
  ];
}

export type FollowingTabData = ReturnType<typeof useFollowingTabData>;

/** Everything that the Following tab shows, and the ways to refresh it. */
export function useFollowingTabData(options: FollowingTabDataOptions) {
  const { enabled, isFocused, context, sort, keepsOrder } = options;
  const sections = useFollowingLiveChannels(enabled, context, sort);
  const user = sections.data?.user;
  const { listed, readAll } = useListedLiveChannels(sections, context, sort);
  const moderated = useLiveModChannels(user?.id, isFocused);
  const offline = useOfflineFollows(!!user && listed.length === 0);
  const readAt = useAnsweredAt(sections);
  useViewedVideosSync(enabled && isFocused, readAt);
  const missed = useMissedLiveChannels(listed, offline.walkState);
  const liveChannels = useMemo(
    // The list still names a channel whose stream has ended since.
    () => withMissed(listed, missed.channels, sort).filter(({ stream }) => stream),
    [listed, missed.channels, sort],
  );
  const liveIds = useMemo(() => liveChannels.map(({ id }) => id), [liveChannels]);
  const [unfollowed] = useState(createUnfollowedChannelsStore);
  const unfollowedIds = useStore(unfollowed, (state) => state.unfollowedIds);
  const isListed = (id: string) => !unfollowedIds.has(id);
  const blockedIds = useBlockedUserIds(enabled);
  const hiddenIds = useMemo(() => new Set([...unfollowedIds, ...blockedIds]), [unfollowedIds, blockedIds]);
  useReturnOfUnfollowed(unfollowed, useFeedServices().follows);

  const commerceStore = useCommerceIndicatorStore(liveIds, enabled);
  const fetchesStreaks = useFollowingWatchStreakFetchEnabled();
  const streakStore = useWatchStreakIndicatorStore(liveIds, enabled && fetchesStreaks, 'following');
  // Without a streak there is nothing to put first, and such viewers would blur the experiment.
  const hasStreaks = useWatchStreakIndicatorsPresent(streakStore);
  const streakGate = useFollowingWatchStreakGate(hasStreaks && !keepsOrder);
  const streaks = useStore(streakStore, ({ indicators }) => indicators);

  /** Rejects if the live channels can't be read. Unfollowed channels then stay hidden. */
  async function refreshFollowingTab(full = false, rereadsOffline = full): Promise<ReadResult> {
    if (!enabled) return {};
    if (full) options.onRefresh();
    commerceStore.getState().reset();
    streakStore.getState().reset({ keepImpressions: !full });
    const settledIds = unfollowed.getState().settledIds();
    const [response, isOfflineFresh] = await Promise.all([
      sections.refetch(),
      rereadsOffline && offline.reread(),
      moderated.refresh(),
    ]);
    // Unless the offline list is fresh too, it may still hold a channel that the live list has dropped.
    const relistedIds = liveChannelsOf(response.data?.user).flatMap(({ id }) =>
      settledIds.has(id) ? id : [],
    );
    unfollowed.getState().clear(isOfflineFresh ? settledIds : relistedIds);
    return response;
  }

  const pull = usePullRefresh(() => refreshFollowingTab(true), options.onRefreshStateChange);
  const isOutdated = useReloadOnFollowChanges({
    viewerId: user?.id,
    isFocused,
    unfollowed,
    hasChannels:
      liveIds.some(isListed) ||
      !!offline.walkState.wholeEdges?.some((edge) => edge?.node && isListed(edge.node.id)),
    // An offline section that hasn't loaded yet has nothing stale.
    reload: () => refreshFollowingTab(false, offline.walkState.allFollowsLoaded || listed.length === 0),
  });
  const isEmpty = useOfflineAnswerGate({
    user,
    hasAnyFollows: offline.hasAnyFollows,
    errored: offline.isPending || offline.hasFailed,
    isFocused,
    enabled,
    refresh: refreshFollowingTab,
  });

  function resolveStatus() {
    if (!user) return !enabled || sections.loading ? 'loading' : 'error';
    if (offline.isPending) return 'loading';
    if (offline.hasFailed) return 'error';
    if (!isEmpty) return 'ready';
    // The answer is older than a follow, perhaps the viewer's first.
    if (isOutdated) return sections.error ? 'error' : 'loading';
    return 'empty';
  }

  return {
    status: resolveStatus(),
    sections: sections.data,
    readAllLive: readAll,
    blockedIds,
    streams: useMemo(() => {
      const channels = streakGate.prioritizationTreatment
        ? withStreaksFirst(liveChannels, streaks)
        : liveChannels;
      return channels.flatMap(({ id, stream }) => (stream && !hiddenIds.has(id) ? stream : []));
    }, [liveChannels, hiddenIds, streakGate, streaks]),
    modChannels: useMemo(
      () => moderated.channels.filter(({ id }) => !hiddenIds.has(id)),
      [moderated.channels, hiddenIds],
    ),
    hiddenOfflineIds: useMemo(
      () => new Set([...liveIds, ...missed.pendingIds, ...hiddenIds]),
      [liveIds, missed.pendingIds, hiddenIds],
    ),
    offline,
    unfollowed,
    commerceStore,
    streakStore,
    showsWatchStreaks: canShowFollowingWatchStreak(streakGate),
    readAt,
    refreshFollowingTab,
    ...pull,
  } as const;
}
