import { StyleSheet, View } from 'react-native';
import { commonColors, useTheme } from '#app/components';
import type { TheatreStream } from '#app/theatre-session';
import { TheatreViewerCount, viewerCountOf } from '../metadata';

/** The row's stats, in order. */
export const PLAYER_CONTROLS_STATS = ['uptime', 'viewers'] as const;

/** The uptime and the viewer count over the video. */
export function StatsRow({ stream, onPressViewers }: { stream: TheatreStream; onPressViewers(): void }) {
  const { textShadow } = useTheme();
  return (
    <View style={styles.row} pointerEvents="box-none" testID="player-controls-stats">
      <TheatreViewerCount
        {...viewerCountOf(stream)}
        order={PLAYER_CONTROLS_STATS}
        onPressViewers={onPressViewers}
        foregroundColor={commonColors.white}
        textShadow={textShadow.overMedia}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexShrink: 1, zIndex: 1 } });
