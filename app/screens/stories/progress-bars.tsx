import { memo, useEffect, useMemo, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';
import { clampAnimationDurationMs, startSide } from '#app/components';
import { clock } from '#app/platform';

interface SegmentProgressBarsProps {
  segmentCount: number;
  segment: number;
  segmentMs: number;
  paused?: boolean;
  /** Called when the segment's time is up. Keep it stable: a new function restarts the time. */
  onComplete(): void;
  paddingHorizontal: number;
}

/** A bar for each segment of a story. An instance times one segment and completes once, so give each a key. */
export const SegmentProgressBars = memo(function SegmentProgressBars(props: SegmentProgressBarsProps) {
  const { segmentCount, segment, segmentMs, paused = false, onComplete, paddingHorizontal } = props;
  const [bar] = useState(() => ({ progress: new Animated.Value(0), isComplete: false }));
  const run = useMemo(() => ({ remainingMs: segmentMs, onComplete }), [segmentMs, onComplete]);

  useEffect(() => {
    if (paused) return;
    const startedAt = clock().now();
    const animation = Animated.timing(bar.progress, {
      toValue: 1,
      duration: clampAnimationDurationMs(run.remainingMs),
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
      isInteraction: false,
    });
    animation.start(({ finished }) => {
      if (!finished || bar.isComplete) return;
      bar.isComplete = true;
      run.onComplete();
    });
    return () => {
      animation.stop();
      run.remainingMs -= clock().now() - startedAt;
    };
  }, [bar, run, paused]);

  const transformOrigin = startSide();
  return (
    <View aria-hidden style={[styles.row, { paddingHorizontal }]}>
      {Array.from({ length: segmentCount }, (_, index) => {
        const scaleX = index === segment ? bar.progress : Number(index < segment);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its position.
          <View key={index} style={styles.track} testID={`stories-progress-${index}`}>
            <Animated.View style={[styles.fill, { transformOrigin, transform: [{ scaleX }] }]} />
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4, paddingTop: 8, pointerEvents: 'none' },
  track: {
    flex: 1,
    height: 3,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  fill: { height: 3, backgroundColor: '#ffffff' },
});
