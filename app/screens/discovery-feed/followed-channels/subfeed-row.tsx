/*
 * Builds a compact row of avatar cells for the one arm that shows followed channels among the
 * subfeeds. The hook decides whether the row is wanted, reads the channels, wires up the tracking,
 * and returns the element with its loading state, so that the caller can place it or use something
 * else on null.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { LatencyNode } from '#app/telemetry';
import type { FeedRecommendationsContext } from '../model';
import { type BigSixArm, bigSixLatencyName, bigSixShowsSubfeedRow } from './arm';
import { CellRow, FollowedChannelCells, type FollowedChannelsProps } from './cells';
import { useFeedFollowedChannels } from './channels';
import { useFollowedRow } from './use-followed-row';

export const BIG_SIX_SUBFEED_ROW_HEIGHT = 58;

const TEST_ID = 'feed-followed-channels-subfeed-row';

/**
 * `loading` is taken out of the props because it is meant for the latency node, not for the cells.
 */
function FollowedChannelsSubfeedRow({ loading, ...row }: FollowedChannelsProps & { loading: boolean }) {
  return (
    <LatencyNode name={bigSixLatencyName('subfeeds_row')} isNonCritical ready={!loading}>
      <CellRow style={styles.row} testID={TEST_ID}>
        <FollowedChannelCells {...row} width={170} variant="avatar" skeletonCount={6} testID={TEST_ID} />
      </CellRow>
    </LatencyNode>
  );
}

/** The row of followed channels that takes the chips' place in one arm, or null. */
export function useBigSixSubfeedRow(
  arm: BigSixArm,
  eligible: boolean,
  enabled: boolean,
  recsContext: FeedRecommendationsContext,
) {
  // This one flag holds back the request, the tracking and the element, so viewers in other arms
  // cause no reports from here.
  const isWanted = eligible && bigSixShowsSubfeedRow(arm);
  const { channels, loading } = useFeedFollowedChannels(enabled && isWanted, recsContext);
  const { onChannelPress } = useFollowedRow(channels, 'horizontal', isWanted);
  // The result keeps its identity until one of its inputs changes, so a caller can depend on it in
  // its own hooks.
  return useMemo(() => {
    if (!isWanted || (channels.length === 0 && !loading)) return null;
    const element = (
      <FollowedChannelsSubfeedRow channels={channels} loading={loading} onChannelPress={onChannelPress} />
    );
    return { element, loading };
  }, [isWanted, channels, loading, onChannelPress]);
}

const styles = StyleSheet.create({ row: { paddingTop: 6, paddingBottom: 12 } });
