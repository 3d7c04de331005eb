import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useCollapsableChurnyWrapper } from '#app/components';
import { EASE_IN_OUT, mirrored, useRunProgress } from '../motion';

/** The share of the viewport that is free before the row at first, and that its end still fills at last. */
const SHOWN_AT_ENDS = 1 / 3;

interface ScrollingTextProps {
  children?: ReactNode;
  durationMs: number;
  /** A new key starts a new sweep. */
  animationKey?: string;
}

function Sweep({ children, durationMs }: ScrollingTextProps) {
  const [viewportWidth, setViewportWidth] = useState(0);
  const [rowWidth, setRowWidth] = useState(0);
  const isMeasured = rowWidth > 0;
  const progress = useRunProgress({ durationMs: isMeasured ? durationMs : 0, curve: EASE_IN_OUT });
  const start = mirrored(viewportWidth * SHOWN_AT_ENDS);
  const distance = mirrored(rowWidth);
  const style = useAnimatedStyle(() => ({
    opacity: isMeasured ? 1 : 0,
    transform: [{ translateX: start - distance * progress.get() }],
  }));
  return (
    <View style={styles.viewport} onLayout={({ nativeEvent }) => setViewportWidth(nativeEvent.layout.width)}>
      <View style={styles.track}>
        <Animated.View
          collapsable={useCollapsableChurnyWrapper()}
          style={[styles.row, style]}
          onLayout={({ nativeEvent: { layout } }) => setRowWidth((widest) => Math.max(widest, layout.width))}
        >
          {children}
        </Animated.View>
      </View>
    </View>
  );
}

/** Sweeps one row across, once. Its end stays cut, so show something else under reduced motion. */
export const ScrollingText = ({ animationKey = 'sweep', ...sweep }: ScrollingTextProps) => (
  <Sweep key={animationKey} {...sweep} />
);

const styles = StyleSheet.create({
  viewport: { width: '100%', overflow: 'hidden', justifyContent: 'center' },
  // Wider than any row: within the viewport's width, text would be cut off before it is measured.
  track: { width: 4000, flexDirection: 'row' },
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 0, gap: 8 },
});
