import { useCallback, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useOpenSheet } from '#app/components';
import { useRewindTabsPanel } from '#app/components/pager';
import { useWithoutHiddenChannels } from '#app/screens/shared/hidden-channels';
import { clearFilters } from '#app/screens/shared/media-cards';
import { useAuthOptional } from '#app/session';
import { type CategoryNavigation, useIsBlocked } from '../category';
import { useAppliedFilters, useBrowseFilters } from '../filters';
import {
  BrowseGlowIllustration,
  CategoryTabFailure,
  CategoryTabMessage,
  RefreshableState,
  TabSpinner,
} from '../tab-message';
import { ActiveLiveChannelProvider } from './active-channel';
import { CHANNEL_ACTION_SHEETS, type LiveChannelAction } from './channel-action-sheets';
import { useLiveChannelImpressions } from './impressions';
import { LiveChannelList } from './live-channel-list';
import { LiveListHeader } from './live-list-header';
import type { CategoryLiveStream, CategoryStreams } from './use-category-streams';
import { hasRemovedContent } from './use-content-notice';
import { useSearchPastHidden } from './use-search-past-hidden';

const messages = defineMessages({
  failed: { id: 'LiveChannelsTab.failed', defaultMessage: 'Live channels didn’t load' },
  empty: { id: 'LiveChannelsTab.empty', defaultMessage: 'Nobody is live here right now' },
  allHidden: {
    id: 'LiveChannelsTab.allHidden',
    defaultMessage: 'All live channels here are hidden by your settings',
  },
  noMatch: { id: 'LiveChannelsTab.noMatch', defaultMessage: 'No live channels match your filters' },
});

interface LiveChannelsTabProps {
  streams: CategoryStreams;
  categorySlug: string | undefined;
  categoryId: string | undefined;
  /** How many people watch the category, in all channels. */
  viewersCount: number | null | undefined;
  navigation: CategoryNavigation;
}

export const LiveChannelsTab = (props: LiveChannelsTabProps) => (
  <ActiveLiveChannelProvider>
    <LiveChannelsTabContent {...props} />
  </ActiveLiveChannelProvider>
);

function LiveChannelsTabContent({
  streams,
  categorySlug,
  categoryId,
  viewersCount,
  navigation,
}: LiveChannelsTabProps) {
  const { loadMore, refreshing, onRefresh } = streams;
  const isBlocked = useIsBlocked();
  const wanted = useWithoutHiddenChannels(streams.items);
  const items = useMemo(
    () => wanted.filter(({ broadcaster }) => !isBlocked(broadcaster)),
    [wanted, isBlocked],
  );
  const impressions = useLiveChannelImpressions();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  useRewindTabsPanel(streams.filterKey);

  const openSheet = useOpenSheet();
  const onAction = useCallback(
    (action: LiveChannelAction, stream: CategoryLiveStream) =>
      isLoggedIn
        ? openSheet(CHANNEL_ACTION_SHEETS[action], stream.id, { stream })
        : navigation.requireLogin(),
    [isLoggedIn, navigation, openSheet],
  );

  const header = (
    <LiveListHeader
      categorySlug={categorySlug}
      categoryId={categoryId}
      signals={streams.contentSignals}
      hasCards={items.length > 0}
    />
  );
  return items.length > 0 ? (
    <LiveChannelList
      {...{ items, loadMore, refreshing, onRefresh, header, impressions, navigation, onAction }}
    />
  ) : (
    <RefreshableState refreshing={refreshing} onRefresh={onRefresh}>
      {header}
      <NoCards streams={streams} isWatched={Boolean(viewersCount)} />
    </RefreshableState>
  );
}

/** `isWatched`: somebody watches a channel of the category, perhaps one that the viewer's settings hide. */
function NoCards({ streams, isWatched }: { streams: CategoryStreams; isWatched: boolean }) {
  const { formatMessage } = useIntl();
  const isFiltered = useAppliedFilters().length > 0;
  const clear = useBrowseFilters((state) => state.clearFilters);
  const search = useSearchPastHidden(streams);
  if (streams.initialLoading || search.isSearching) return !streams.refreshing && <TabSpinner />;
  if (streams.failure || search.hasFailed) {
    return (
      <CategoryTabFailure
        illustration={<BrowseGlowIllustration />}
        text={formatMessage(messages.failed)}
        onRetry={search.hasFailed ? search.retry : streams.onRefresh}
        testID="category-live-error"
      />
    );
  }
  const isHidden =
    !isFiltered && (streams.items.length > 0 || (isWatched && hasRemovedContent(streams.contentSignals)));
  return (
    <CategoryTabMessage
      illustration={!isHidden && <BrowseGlowIllustration />}
      text={formatMessage(isFiltered ? messages.noMatch : isHidden ? messages.allHidden : messages.empty)}
      action={
        isFiltered
          ? { label: formatMessage(clearFilters), onPress: clear, testID: 'category-live-clear-filters' }
          : undefined
      }
      testID="category-live-empty"
    />
  );
}
