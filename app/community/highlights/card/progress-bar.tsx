import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressBar, type ProgressBarProps } from '#app/components';
import { clock } from '#app/platform';
import { HIGHLIGHT_FOOT_BAR_SIZE } from './metrics';

export interface HighlightBarSpec {
  /** The countdown's whole length, in seconds. */
  duration: number;
  /** The seconds that are left at the start; only read without `endTimeMs`. Default: the whole duration. */
  durationRemaining?: number;
  endTimeMs?: number;
  /** Renders no bar, but still counts down. */
  hidden?: boolean;
  paused?: boolean;
  fillColor?: string;
  trackColor?: string;
  onDurationEnd?(): void;
}

/** Where a host shows its card's countdown. */
export interface HighlightBarSlot {
  setBar(bar: HighlightBarSpec | null): void;
}

export const HighlightBarSlotContext = createContext<HighlightBarSlot | null>(null);
export const useHighlightBarSlot = () => useContext(HighlightBarSlotContext);

const PausedContext = createContext(false);

/** Pauses every highlight countdown below it. */
export const HighlightProgressBarPausedProvider = ({
  paused,
  children,
}: {
  paused: boolean;
  children?: ReactNode;
}) => <PausedContext value={paused}>{children}</PausedContext>;

/** A highlight's countdown. A new `duration` or end starts a new run; other changes leave the drain alone. */
export function HighlightProgressBar(props: HighlightBarSpec & Pick<ProgressBarProps, 'size'>) {
  const { duration, endTimeMs, hidden, size = HIGHLIGHT_FOOT_BAR_SIZE } = props;
  const isPausedByProvider = useContext(PausedContext);
  const givenRemaining = endTimeMs === undefined ? (props.durationRemaining ?? duration) : 0;
  // The end time stays true when the bar mounts late, as after a rotation.
  const run = useMemo(() => {
    const seconds = Math.max(
      0,
      endTimeMs === undefined ? givenRemaining : (endTimeMs - clock().now()) / 1000,
    );
    return { seconds, percent: duration > 0 ? Math.min(100, (seconds / duration) * 100) : 0 };
  }, [duration, endTimeMs, givenRemaining]);
  return (
    <View style={hidden && styles.hidden} testID="highlight-progress-bar">
      <ProgressBar
        value={run.percent}
        size={size}
        borderRadius="none"
        fillColor={props.fillColor}
        trackColor={props.trackColor}
        animationDirection="down"
        animationDuration={run.seconds}
        animationKey={run}
        paused={props.paused || isPausedByProvider}
        onAnimationEnd={props.onDurationEnd}
      />
    </View>
  );
}

const styles = StyleSheet.create({ hidden: { height: 0, opacity: 0, overflow: 'hidden' } });
