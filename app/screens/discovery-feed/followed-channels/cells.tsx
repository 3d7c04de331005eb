import { memo, type ReactNode, useCallback } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Placeholder } from '#app/components';
import { useLatestRef } from '#app/platform';
import { NestedHorizontalScrollGuard } from '../card-kit';
import type { BigSixCardVariant } from './arm';
import { CARD_HEIGHT, FollowedChannelCard } from './channel-card';
import type { FollowedChannel } from './channels';

export const SIDE_PADDING = 11;
export const CELL_GAP = 6;

export interface FollowedChannelsProps {
  channels: readonly FollowedChannel[];
  onChannelPress(channel: FollowedChannel, index: number): void;
}

interface CellsProps extends FollowedChannelsProps {
  width: number;
  variant: BigSixCardVariant;
  /** How many skeletons to show while there are no channels yet. */
  skeletonCount: number;
  testID: string;
}

/** Memoised over the channel's fields, so that a changed viewer count re-renders one cell. */
const Cell = memo(function Cell({
  index,
  onPress,
  cellWidth,
  variant,
  testID,
  ...channel
}: FollowedChannel &
  Pick<CellsProps, 'variant' | 'testID'> & {
    index: number;
    cellWidth: number;
    onPress(index: number): void;
  }) {
  return (
    <View style={{ width: cellWidth }}>
      <FollowedChannelCard
        channel={channel}
        onPress={() => onPress(index)}
        variant={variant}
        testID={`${testID}-card-${channel.login}`}
      />
    </View>
  );
});

export function FollowedChannelCells({
  channels,
  onChannelPress,
  width,
  variant,
  skeletonCount,
  testID,
}: CellsProps) {
  const latest = useLatestRef({ channels, onChannelPress });
  const onPress = useCallback(
    (index: number) => {
      const channel = latest.current.channels[index];
      if (channel) latest.current.onChannelPress(channel, index);
    },
    [latest],
  );
  if (channels.length === 0) {
    return Array.from({ length: skeletonCount }, (_, index) => `${testID}-skeleton-${index}`).map((id) => (
      <Placeholder key={id} width={width} height={CARD_HEIGHT} borderRadius="large" testID={id} />
    ));
  }
  return channels.map((channel, index) => (
    <Cell
      key={channel.id}
      {...channel}
      index={index}
      onPress={onPress}
      cellWidth={width}
      variant={variant}
      testID={testID}
    />
  ));
}

export function CellRow({
  style,
  testID,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  testID: string;
  children: ReactNode;
}) {
  return (
    <NestedHorizontalScrollGuard>
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, style]}
        testID={testID}
      >
        {children}
      </ScrollView>
    </NestedHorizontalScrollGuard>
  );
}

const styles = StyleSheet.create({ row: { gap: CELL_GAP, paddingHorizontal: SIDE_PADDING } });
