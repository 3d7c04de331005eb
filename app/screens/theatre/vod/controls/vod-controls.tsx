/*
 * Lays out the jump buttons, the play button's slot and the scrub bar, and passes what the viewer
 * does on to the caller's callbacks. It holds no state: position, length and ad status come in as
 * props.
 */
import { memo, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  defineMessages,
  IconSkipBackwards10,
  IconSkipForward30,
  spacing,
  ThemeRegion,
  TIMELINE_DIRECTION,
} from '#app/components';
import { GestureExclusionView } from '#app/host';
import { isLoadedDuration } from '../../dvr';
import type { MutedSegment } from '../data';
import { CorvaleVodScrubBar } from './scrub-bar';
import { JUMP_BACK_SECONDS, JUMP_FORWARD_SECONDS } from './seek';

const messages = defineMessages({
  back: { id: 'BxyqZf', defaultMessage: 'Skip back {seconds} seconds' },
  forward: { id: 'h1tvRL', defaultMessage: 'Skip forward {seconds} seconds' },
});

/**
 * `seconds` only fills in the spoken label; the jump itself is up to the `onPress` callback. The
 * icons are fixed to 10 and 30, so they have to change along with the constants.
 */
const JUMPS = {
  back: { Icon: IconSkipBackwards10, seconds: JUMP_BACK_SECONDS },
  forward: { Icon: IconSkipForward30, seconds: JUMP_FORWARD_SECONDS },
};

interface VodJumpButtonProps {
  direction: keyof typeof JUMPS;
  color: string;
  onPress(): void;
  testID: string;
}

/**
 * `memo` spares the buttons a render each time the position moves on, but only while the caller
 * passes the same `onPress` function.
 */
const VodJumpButton = memo(function VodJumpButton({ direction, color, onPress, testID }: VodJumpButtonProps) {
  const { Icon, seconds } = JUMPS[direction];
  return (
    <CoreInteractive
      accessibilityLabel={useIntl().formatMessage(messages[direction], { seconds })}
      onPress={onPress}
      style={({ pressed }) => [styles.jump, pressed && styles.pressed]}
      testID={`${testID}-jump-${direction}`}
    >
      <Icon size={32} fillColor={color} />
    </CoreInteractive>
  );
});

export interface CorvaleVodControlsProps {
  position: number;
  duration: number;
  isAdPlaying: boolean;
  onScrub(seconds: number): void;
  onJumpBack(): void;
  onJumpForward(): void;
  /**
   * Sits between the jump buttons and disappears with them during an ad.
   */
  playPauseSlot: ReactNode;
  color: string;
  mutedSegments: readonly MutedSegment[];
  onMutedSegmentTap?(segment: MutedSegment): void;
  testID?: string;
}

/** A past broadcast's skip buttons around the play button, and its scrubber. An ad hides them all. */
export function CorvaleVodControls(props: CorvaleVodControlsProps) {
  const { position, duration, isAdPlaying, color, testID = 'corvale-vod-controls' } = props;
  const { locale } = useIntl();
  // `box-none` lets touches between the buttons reach what lies behind, while the buttons still
  // take their own. The jump buttons appear even before the length is known; the scrub bar waits
  // for it because it divides by `duration`.
  return (
    <ThemeRegion theme="overlay" style={styles.clear} pointerEvents="box-none" testID={testID}>
      {!isAdPlaying && (
        <View style={styles.buttons} pointerEvents="box-none">
          <VodJumpButton direction="back" color={color} onPress={props.onJumpBack} testID={testID} />
          {props.playPauseSlot}
          <VodJumpButton direction="forward" color={color} onPress={props.onJumpForward} testID={testID} />
        </View>
      )}
      {!isAdPlaying && isLoadedDuration(duration) && (
        <GestureExclusionView>
          <CorvaleVodScrubBar
            position={position}
            duration={duration}
            onSeek={props.onScrub}
            mutedSegments={props.mutedSegments}
            onMutedSegmentTap={props.onMutedSegmentTap}
            locale={locale}
            testID={`${testID}-scrubber`}
          />
        </GestureExclusionView>
      )}
    </ThemeRegion>
  );
}

/**
 * `TIMELINE_DIRECTION` is spread last in `buttons`, so whatever it sets wins over the values above
 * it.
 */
const styles = StyleSheet.create({
  clear: { backgroundColor: 'transparent' },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0300,
    ...TIMELINE_DIRECTION,
  },
  jump: { padding: spacing.s0100 },
  pressed: { opacity: 0.6 },
});
