import { memo, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { defineMessages, LoadFailure, LoadingSpinner, useSteadyRows } from '#app/components';
import { useFollowingSectionImpressions } from '../impressions';
import {
  FOLLOWING_HORIZONTAL_PADDING,
  FOLLOWING_OFFLINE_HORIZONTAL_PADDING,
  FOLLOWING_ROW_VERTICAL_PADDING,
  FOLLOWING_SECTION_HEADER_GAP,
} from '../layout';
import { useCellViewport } from '../list';
import { SectionHeading } from '../rows';
import { OFFLINE_ROW_HEIGHT, OfflineChannelRow, type OfflineRowActions } from './offline-row';
import { computeNewVideoCounts, rankOfflineChannels } from './ranking';
import { useNearViewportFetchGate } from './use-fetch-gate';
import { type OfflineRefreshHandle, useOfflineRefreshHandle } from './use-refresh-handle';
import { type OfflineFollowsWalkState, useOfflineFollowsPages } from './walk';

export const FOLLOWING_OFFLINE_CELL_KEY = 'offline';

/** Rows mount and unmount in groups of this many, with one spare group on each side of the viewport. */
const GROUP_SIZE = 8;
const groupAt = (y: number) => Math.floor(y / (GROUP_SIZE * OFFLINE_ROW_HEIGHT));

const messages = defineMessages({
  title: { id: 'Following.offlineTitle', defaultMessage: 'Offline Channels' },
  failed: { id: 'Following.offlineFailed', defaultMessage: 'Your offline channels didn’t load' },
});

interface OfflineChannelsProps extends OfflineRowActions {
  enabled: boolean;
  /** Whether nobody is live. This section is then on the first screen, and loads at once. */
  leadsTheTab: boolean;
  /** The channels to leave out: they are listed as live, or were just unfollowed. */
  hiddenIds: ReadonlySet<string>;
  walkState: OfflineFollowsWalkState;
  onRefreshHandle(handle: OfflineRefreshHandle | null): void;
}

/** The followed channels that aren't live. One list cell, which renders only the rows near the viewport. */
export const FollowingOfflineChannels = memo(function FollowingOfflineChannels(props: OfflineChannelsProps) {
  const { enabled, leadsTheTab, hiddenIds, walkState, onRefreshHandle, onOpenProfile, onOpenMenu } = props;
  const { formatMessage } = useIntl();
  const gate = useNearViewportFetchGate(leadsTheTab);
  const { data, allFollowsLoaded, refresh } = useOfflineFollowsPages(enabled && gate.reached, walkState);
  useOfflineRefreshHandle({
    onRefreshHandle,
    refresh,
    openFetchGate: gate.open,
    enabled,
    settled: gate.reached && allFollowsLoaded,
  });

  const rows = useMemo(() => {
    // Only the id is left of a deleted account.
    const channels = (data?.user?.follows?.edges ?? []).flatMap((edge) =>
      edge?.node?.login ? edge.node : [],
    );
    return rankOfflineChannels(
      // Once all follows are loaded, the tab looks for the live ones that it doesn't list yet, and hides them here.
      channels.filter(({ id, stream }) => !hiddenIds.has(id) && (!stream || allFollowsLoaded)),
      computeNewVideoCounts(data?.currentUser?.followedVideos?.edges),
    );
  }, [data, hiddenIds, allFollowsLoaded]);

  // Each page of follows that arrives sorts the rows anew. A tap would open the channel that has just moved there.
  const steadyRows = useSteadyRows(useMemo(() => rows.map(({ channel }) => channel.id), [rows]));

  const first = useCellViewport(({ top }) => Math.max(0, groupAt(top) - 1) * GROUP_SIZE);
  const end = useCellViewport(({ bottom }) => Math.max(0, groupAt(bottom) + 2) * GROUP_SIZE);
  const firstScreenRows = Math.ceil(useWindowDimensions().height / OFFLINE_ROW_HEIGHT);
  const { sectionOnLayout, listOnLayout, registerRow, unregisterRow } = useFollowingSectionImpressions();

  return (
    <>
      <View onLayout={gate.onLayout} />
      {rows.length > 0 && (
        <View style={styles.section} onLayout={sectionOnLayout} testID="following-offline">
          <View style={styles.title}>
            <SectionHeading>{formatMessage(messages.title)}</SectionHeading>
          </View>
          <View style={[styles.list, { height: rows.length * OFFLINE_ROW_HEIGHT }]} onLayout={listOnLayout}>
            {rows.slice(first, end).map(({ channel, newVideoCount }, index) => (
              <OfflineChannelRow
                key={channel.id}
                channel={channel}
                newVideoCount={newVideoCount}
                itemPosition={first + index}
                takesTaps={first + index < steadyRows}
                gatesAppLoad={leadsTheTab && first + index < firstScreenRows}
                registerRow={registerRow}
                unregisterRow={unregisterRow}
                onOpenProfile={onOpenProfile}
                onOpenMenu={onOpenMenu}
              />
            ))}
          </View>
        </View>
      )}
      {gate.reached && !allFollowsLoaded && (
        <View style={[styles.section, styles.status]} testID="following-offline-loading">
          <LoadingSpinner />
        </View>
      )}
      {refresh && allFollowsLoaded && !data && (
        <LoadFailure
          text={formatMessage(messages.failed)}
          onRetry={refresh}
          testID="following-offline-failed"
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  section: { marginHorizontal: FOLLOWING_OFFLINE_HORIZONTAL_PADDING - FOLLOWING_HORIZONTAL_PADDING },
  title: { paddingHorizontal: FOLLOWING_HORIZONTAL_PADDING - FOLLOWING_OFFLINE_HORIZONTAL_PADDING },
  list: { marginTop: FOLLOWING_SECTION_HEADER_GAP - FOLLOWING_ROW_VERTICAL_PADDING },
  status: { alignItems: 'center', padding: 16 },
});
