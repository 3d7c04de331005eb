import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { commonColors, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { clampFraction } from '../scrubber';
import { type CircleSizes, DOT_SIZES, type Insets, LINE_CENTER, THUMB_SIZES } from './geometry';
import { useDvrScrubbing, useDvrSeekPreview } from './seek-preview';

const GROW_MS = 120;

/** An animated value that runs to 1 while `active`, and back to 0. */
function useScrubGrow(active: boolean, { fromRest = false } = {}): Animated.Value {
  const [grow] = useState(() => new Animated.Value(active && !fromRest ? 1 : 0));
  const duration = useReduceMotion() ? 0 : GROW_MS;
  useEffect(() => {
    const run = Animated.timing(grow, {
      toValue: active ? 1 : 0,
      duration,
      easing: Easing.out(Easing.quad),
      // The native driver can't animate sizes.
      useNativeDriver: false,
    });
    run.start();
    return () => run.stop();
  }, [grow, active, duration]);
  return grow;
}

const bySize = (grow: Animated.Value, sizes: CircleSizes, measure: (size: number) => number) =>
  grow.interpolate({ inputRange: [0, 1], outputRange: sizes.map(measure) });

/** The style of a circle that stays centred on the line while it grows. */
function useCircleStyle(grow: Animated.Value, sizes: CircleSizes) {
  return useMemo(() => {
    const diameter = bySize(grow, sizes, (size) => size);
    return {
      position: 'absolute',
      top: bySize(grow, sizes, (size) => LINE_CENTER - size / 2),
      width: diameter,
      height: diameter,
      borderRadius: bySize(grow, sizes, (size) => size / 2),
    } as const;
  }, [grow, sizes]);
}

export function LiveEdgeDot({ right, testID }: { right: number; testID: string }) {
  const circle = useCircleStyle(useScrubGrow(useDvrScrubbing(), { fromRest: true }), DOT_SIZES);
  const backgroundColor = useTheme().colors.fillLive;
  return <Animated.View pointerEvents="none" style={[circle, { right, backgroundColor }]} testID={testID} />;
}

interface DvrBarThumbProps {
  trackInsets: Insets;
  /** The distance from the band's right edge to the live dot. */
  endInset: number;
}

export function DvrBarThumb({ trackInsets, endInset }: DvrBarThumbProps) {
  const { visible, snapped, fraction, playhead } = useDvrSeekPreview();
  const [width, setWidth] = useState(0);
  const grow = useScrubGrow(visible);
  const circle = useCircleStyle(grow, THUMB_SIZES);

  const lineWidth = Math.max(0, width - trackInsets.left - trackInsets.right);
  const centre = trackInsets.left + clampFraction(visible ? fraction : (playhead ?? 0)) * lineWidth;
  const translateX = bySize(grow, THUMB_SIZES, (size) => {
    const overDot = width - endInset - size;
    return visible && snapped ? overDot : Math.min(centre - size / 2, overDot);
  });
  return (
    <View
      pointerEvents="none"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={StyleSheet.absoluteFill}
      testID="dvr-scrubber-thumb-layer"
    >
      {width > 0 && (visible || playhead !== null) && (
        <Animated.View
          style={[circle, styles.thumb, { transform: [{ translateX }] }]}
          testID="dvr-scrubber-thumb"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ thumb: { left: 0, backgroundColor: commonColors.white } });
