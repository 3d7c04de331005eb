import { useEffect, useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { type RewardOption, resolveOutOfStockKind } from '#app/community/channel-points';
import { CoreText } from '#app/components';
import { clock } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { RewardTile } from './reward-tile';
import type { SectionImpressions } from './section-impressions';

const GAP = 8;
const BASE_TILE_WIDTH = 96;

const styles = StyleSheet.create({
  heading: { padding: GAP },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, paddingHorizontal: GAP, paddingBottom: GAP },
});

interface RewardGridProps {
  title: string;
  rewards: readonly RewardOption[];
  /** The viewer's redemptions in this stream, by reward id. */
  redemptionCounts: ReadonlyMap<string, number>;
  pointsImageURL: string | null;
  width: number;
  impressions: SectionImpressions;
  onPress(reward: RewardOption): void;
}

/** A heading and its tiles, in as many columns as come closest to the tiles' base width. */
export function RewardGrid(props: RewardGridProps) {
  const { title, rewards, redemptionCounts, pointsImageURL, width, impressions, onPress } = props;
  const { isLive } = useChannel();
  const columns = Math.max(1, Math.round((width - GAP) / (BASE_TILE_WIDTH + GAP)));
  const tileWidth = Math.floor((width - GAP) / columns) - GAP;

  const [grid, setGrid] = useState<LayoutRectangle | null>(null);
  useEffect(() => {
    if (!grid) return;
    // Rows differ by a line of title at most, so their mean height places each tile well enough.
    const rowHeight = grid.height / Math.ceil(rewards.length / columns);
    rewards.forEach(({ id }, index) => {
      impressions.registerRect(id, grid.y + Math.floor(index / columns) * rowHeight, rowHeight - GAP);
    });
    return () => {
      for (const { id } of rewards) impressions.unregister(id);
    };
  }, [grid, rewards, columns, impressions]);

  const now = clock().now();
  return (
    <>
      <View style={styles.heading}>
        <CoreText type="caption" color="alt-2" bold accessibilityRole="header">
          {title}
        </CoreText>
      </View>
      <View style={styles.grid} onLayout={({ nativeEvent }) => setGrid(nativeEvent.layout)}>
        {rewards.map((reward) => (
          <RewardTile
            key={reward.id}
            reward={reward}
            outOfStockKind={resolveOutOfStockKind(reward, redemptionCounts.get(reward.id) ?? 0, isLive, now)}
            onPress={onPress}
            pointsImageURL={pointsImageURL}
            tileWidth={tileWidth}
          />
        ))}
      </View>
    </>
  );
}
