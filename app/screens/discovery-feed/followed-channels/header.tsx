/*
 * Shows the viewer's followed channels as a titled section, laid out as a wrapping grid or as one
 * row depending on the arm. The exported header reads the channels, picks those for the grid if
 * there is one, and hands that same list to both the tracking hook and the section, so that what
 * is reported matches what is drawn. The section derives the card width from the list width, and
 * the card variant from that width and the arm.
 */
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, defineMessages } from '#app/components';
import { LatencyNode } from '#app/telemetry';
import { useCardLayout } from '../card-kit';
import {
  type FeedRecommendationsContext,
  SUBFEEDS_TO_BIG_SIX_GAP,
  SUBFEEDS_TO_FEED_ITEM_GAP,
} from '../model';
import { type BigSixArm, bigSixCardVariant, bigSixFeedItemLayout, bigSixLatencyName } from './arm';
import { CELL_GAP, CellRow, FollowedChannelCells, type FollowedChannelsProps, SIDE_PADDING } from './cells';
import { bigSixGridChannels, useFeedFollowedChannels } from './channels';
import { useFollowedRow } from './use-followed-row';

const messages = defineMessages({
  title: { id: 'UTwham', defaultMessage: 'Live Followed Channels' },
  seeAll: { id: 'uxxSPE', defaultMessage: 'See all' },
});

const TEST_ID = 'feed-followed-channels';

/** On a wide screen three cells share a row, which leaves the first card room to show. */
const followedChannelsCardWidth = (listWidth: number, columns: number): number =>
  Math.floor((listWidth - 2 * SIDE_PADDING - (columns - 1) * CELL_GAP) / columns);

/** The narrowest card with a thumbnail. A narrower one would have room for only a name's first letter. */
const MIN_THUMBNAIL_CARD_WIDTH = 160;

interface SectionProps extends FollowedChannelsProps {
  arm: BigSixArm;
  /**
   * Without it the title has no "See all" button.
   */
  onSeeAllPress?(): void;
}

function FollowedChannelsSection({ arm, onSeeAllPress, ...row }: SectionProps) {
  const { formatMessage } = useIntl();
  const { listWidth, isBeside } = useCardLayout();
  const isGrid = bigSixFeedItemLayout(arm) === 'grid';
  // Three cards share the width when `isBeside` is set, otherwise two. If the side padding were 16
  // and the gap 8, a list 390 wide would give (390 - 32 - 8) / 2 = 175, which keeps the arm's
  // variant. A list 320 wide would give 140, which is below 160 and falls back to avatars.
  const width = followedChannelsCardWidth(listWidth, isBeside ? 3 : 2);
  const cells = (
    <FollowedChannelCells
      {...row}
      width={width}
      variant={width < MIN_THUMBNAIL_CARD_WIDTH ? 'avatar' : bigSixCardVariant(arm)}
      skeletonCount={isGrid ? 2 : 6}
      testID={TEST_ID}
    />
  );
  return (
    <View style={styles.section} testID={TEST_ID}>
      <View style={styles.title}>
        <View style={styles.heading}>
          <CoreText type="heading" accessibilityRole="header">
            {formatMessage(messages.title)}
          </CoreText>
        </View>
        {onSeeAllPress && (
          <CoreInteractive
            onPress={onSeeAllPress}
            accessibilityRole="button"
            hitSlop={12}
            testID={`${TEST_ID}-see-all`}
          >
            <CoreText color="link">{formatMessage(messages.seeAll)}</CoreText>
          </CoreInteractive>
        )}
      </View>
      {isGrid ? (
        <View style={styles.grid}>{cells}</View>
      ) : (
        <CellRow testID={`${TEST_ID}-row`}>{cells}</CellRow>
      )}
    </View>
  );
}

/** The viewer's followed channels at the head of the live feed. */
export function FollowedChannelsHeader({
  enabled,
  recsContext,
  onSeeAll,
  arm,
}: {
  enabled: boolean;
  recsContext: FeedRecommendationsContext;
  onSeeAll?(): void;
  arm: BigSixArm;
}) {
  const { channels, loading } = useFeedFollowedChannels(enabled, recsContext);
  const layout = bigSixFeedItemLayout(arm);
  // The tracking effect in `useFollowedRow` depends on the array itself, so a grid selection made
  // anew on each render would run it each time.
  const shown = useMemo(
    () => (layout === 'grid' ? bigSixGridChannels(channels) : channels),
    [layout, channels],
  );
  const { onChannelPress, trackSeeAll } = useFollowedRow(shown, layout, true);
  // This has to stay below the hooks, which must run on every render. An empty list that is still
  // loading goes on to render, so that the cells can show skeletons.
  if (shown.length === 0 && !loading) return null;
  // The tap is reported before the caller's handler runs, as that may leave the screen.
  const seeAll = () => {
    trackSeeAll();
    onSeeAll?.();
  };
  // The key remounts the node and the section when the arm changes, so a latency measurement
  // doesn't carry over to another name. The tracking hooks sit above it and keep their state.
  return (
    <LatencyNode key={arm} name={bigSixLatencyName(arm)} isNonCritical ready={!loading}>
      <FollowedChannelsSection
        arm={arm}
        channels={shown}
        onChannelPress={onChannelPress}
        onSeeAllPress={onSeeAll && seeAll}
      />
    </LatencyNode>
  );
}

/**
 * The section's margin is just the difference between the two gaps. Where the list already leaves
 * the feed item gap above it, the two add up to `SUBFEEDS_TO_BIG_SIX_GAP`.
 */
const styles = StyleSheet.create({
  section: {
    marginTop: SUBFEEDS_TO_BIG_SIX_GAP - SUBFEEDS_TO_FEED_ITEM_GAP,
    paddingTop: 8,
    paddingBottom: 20,
  },
  title: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    gap: 8,
    paddingBottom: 12,
    paddingHorizontal: SIDE_PADDING,
  },
  heading: { flexShrink: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: CELL_GAP, paddingHorizontal: SIDE_PADDING },
});
