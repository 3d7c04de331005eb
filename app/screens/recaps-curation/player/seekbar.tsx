import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type StoreApi, useStore } from 'zustand';
import { CoreText, commonColors, formatSpokenClock, spacing, TIMELINE_DIRECTION } from '#app/components';
import { noop, useLatestRef } from '#app/platform';
import { createScrubGestures, ScrubArea, type ScrubStep } from '#app/player/scrub';
import { formatClipDuration } from './format-clip-duration';
import { messages } from './messages';

const STEP_SECONDS = 5;
const THUMB_SIZE = 12;
export const SEEKBAR_HEIGHT = 24;

export interface ClipProgress {
  position: number;
  duration: number;
}

interface SeekbarProps {
  /** The clip's progress. A store, so that a new position re-renders only the seek bar. */
  progress: StoreApi<ClipProgress>;
  onSeekStart?(): void;
  onSeek(position: number): void;
  onSeekEnd?(): void;
}

export function RecapsCurationPlayerSeekbar(props: SeekbarProps) {
  const intl = useIntl();
  const { position: playedPosition, duration } = useStore(props.progress);
  const [dragPosition, setDragPosition] = useState<number | null>(null);
  const latest = useLatestRef(props);
  const [gestures] = useState(() =>
    createScrubGestures(() => {
      const { progress, onSeekStart = noop, onSeek, onSeekEnd = noop } = latest.current;
      return {
        duration: progress.getState().duration,
        onScrubStart: onSeekStart,
        setDragPosition(position) {
          setDragPosition(position);
          if (position !== null) onSeek(position);
        },
        setSampledPosition: onSeek,
        onScrubComplete: onSeekEnd,
        onScrubCancel: onSeekEnd,
      };
    }),
  );

  const clamp = (seconds: number) => Math.min(Math.max(seconds, 0), duration);
  const position = clamp(dragPosition ?? playedPosition);
  const played = `${duration > 0 ? (position / duration) * 100 : 0}%` as const;
  const onStep = (step: ScrubStep) =>
    props.onSeek(clamp(position + (step === 'increment' ? STEP_SECONDS : -STEP_SECONDS)));

  return (
    <View style={styles.row}>
      <ScrubArea
        {...gestures}
        onStep={onStep}
        accessibilityLabel={intl.formatMessage(messages.seek)}
        accessibilityValue={{
          min: 0,
          max: Math.round(duration),
          now: Math.round(position),
          text: formatSpokenClock(intl.locale, position),
        }}
        style={styles.area}
        testID="recaps-curation-seekbar"
      >
        <View pointerEvents="none" style={styles.track}>
          <View style={[styles.fill, { width: played }]} />
        </View>
        <View pointerEvents="none" style={[styles.thumb, { left: played }]} />
      </ScrubArea>
      <CoreText type="caption" color="overlay" tabularNums testID="recaps-curation-clock">
        {`${formatClipDuration(intl, position)} / ${formatClipDuration(intl, duration)}`}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    ...TIMELINE_DIRECTION,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
  },
  area: { flex: 1, height: SEEKBAR_HEIGHT, justifyContent: 'center' },
  track: { height: 4, borderRadius: 2, backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  fill: { height: 4, borderRadius: 2, backgroundColor: commonColors.white },
  thumb: {
    position: 'absolute',
    top: 6,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    borderRadius: THUMB_SIZE / 2,
    backgroundColor: commonColors.white,
    transform: [{ translateX: -THUMB_SIZE / 2 }],
  },
});
