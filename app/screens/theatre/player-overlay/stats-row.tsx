import { StyleSheet, View } from 'react-native';
import { commonColors, spacing, useTheme } from '#app/components';
import type { TheatreStream } from '#app/theatre-session';
import { TheatreViewerCount, viewerCountOf } from '../metadata';

/** The row's stats, in order. */
export const PLAYER_CONTROLS_STATS = ['uptime', 'viewers'] as const;

interface StatsRowProps {
  stream: TheatreStream;
  /** Keeps the texts at their normal size, so that they fit between the buttons. */
  isNarrow: boolean;
  onPressViewers(): void;
}

/** The uptime and the viewer count over the video. */
export function StatsRow({ stream, isNarrow, onPressViewers }: StatsRowProps) {
  const { textShadow } = useTheme();
  return (
    <View
      style={[styles.row, isNarrow && styles.narrow]}
      pointerEvents="box-none"
      testID="player-controls-stats"
    >
      <TheatreViewerCount
        {...viewerCountOf(stream)}
        order={PLAYER_CONTROLS_STATS}
        onPressViewers={onPressViewers}
        foregroundColor={commonColors.white}
        textShadow={textShadow.overMedia}
        maxFontSizeMultiplier={isNarrow ? 1 : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexShrink: 1, zIndex: 1 },
  // Long counts need the empty edge of the button before them.
  narrow: { marginStart: -spacing.s0075 },
});
