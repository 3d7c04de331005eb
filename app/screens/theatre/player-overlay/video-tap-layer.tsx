import { Pressable, StyleSheet } from 'react-native';
import { GestureDetector, useCompetingGestures } from 'react-native-gesture-handler';
import { type DvrHoldHandlers, useDvrHoldGesture } from '../dvr';
import { type DvrSkip, useVideoDoubleTap } from './double-tap-seek';

interface VideoTapLayerProps {
  accessibilityLabel: string;
  onToggle?: (isAssisted: boolean) => void;
  onDoubleTap?: () => void;
  dvrSkip?: DvrSkip;
  hold?: DvrHoldHandlers;
}

/** Takes every touch on the video that no control takes. */
export function VideoTapLayer({ accessibilityLabel, hold, ...taps }: VideoTapLayerProps) {
  const { hasDoubleTap, gesture, pressableProps } = useVideoDoubleTap({
    ...taps,
    testIDPrefix: 'player-controls',
  });
  const holdGesture = useDvrHoldGesture(hold, 'player-controls-hold');
  return (
    <GestureDetector gesture={useCompetingGestures(gesture, holdGesture)}>
      <Pressable
        {...pressableProps}
        disabled={!taps.onToggle && !hasDoubleTap}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        style={StyleSheet.absoluteFill}
        testID="player-controls-tap-layer"
      />
    </GestureDetector>
  );
}
