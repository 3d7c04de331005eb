/*
 * Turns touches and accessibility steps on a timeline into seeks, and draws the played part, the
 * muted segments and the times on either side. A drag lives in local state and moves only what
 * this bar shows; the player is asked to seek on release, on a tap or on a step. Between drags the
 * bar follows the `position` it is given.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  CoreText,
  commonColors,
  defineMessages,
  radii,
  spacing,
  TIMELINE_DIRECTION,
  useTheme,
} from '#app/components';
import { CORVALE_SCRUBBER_HEIGHT, setCorvaleDvrScrubbing } from '../../dvr';
import {
  announceSeekStep,
  clampFraction,
  percent,
  ScrubArea,
  type ScrubPoint,
  seekBarAccessibilityValue,
  useHeldSpokenValue,
  vodElapsedLabel,
  vodRemainingLabel,
  vodScrubberValueText,
} from '../../dvr/scrubber';
import type { MutedSegment } from '../data';
import { seekBackTarget, seekForwardTarget } from './seek';

const messages = defineMessages({
  bar: { id: 'VodControls.bar', defaultMessage: 'Video position' },
  muted: { id: 'm4tay3', defaultMessage: 'Muted segment' },
});

const TRACK_HEIGHT = 4;
const THUMB_SIZE = 12;

interface CorvaleVodScrubBarProps {
  /**
   * In seconds, like `duration` and the segments' offsets and lengths.
   */
  position: number;
  duration: number;
  onSeek(seconds: number): void;
  mutedSegments: readonly MutedSegment[];
  /**
   * Called from two places: a tap on the bar that lands in a segment, and a press on the segment's
   * own mark.
   */
  onMutedSegmentTap?(segment: MutedSegment): void;
  locale: string;
  testID: string;
}

export function CorvaleVodScrubBar(props: CorvaleVodScrubBarProps) {
  const { position, duration, onSeek, mutedSegments, onMutedSegmentTap, locale, testID } = props;
  const intl = useIntl();
  const { fillBrand } = useTheme().colors;
  // Null means that no drag is going on.
  const [dragValue, setDragValue] = useState<number | null>(null);
  const textAt = (seconds: number) => vodScrubberValueText(intl, { position: seconds, duration });
  const [spoken, setSought] = useHeldSpokenValue({
    current: () => textAt(position),
    position,
    duration,
    resetKey: 'vod',
  });

  // Null when the bar has no width yet, which avoids a division by zero. A touch at x 75 on a bar
  // 300 wide, in a video of 3600 seconds, gives 0.25 * 3600 = 900.
  const secondsAt = ({ x, width }: ScrubPoint) => (width > 0 ? clampFraction(x / width) * duration : null);
  function seekTo(point: ScrubPoint): void {
    const seconds = secondsAt(point);
    // Compared with null because 0, the start of the video, is a valid target.
    if (seconds !== null) onSeek(seconds);
  }
  function onTap(point: ScrubPoint): void {
    seekTo(point);
    // -1 stands for a bar without width and lies before any segment that starts at 0 or later.
    // Both ends of a segment count: offset 120 and duration 60 match from 120 to 180. Where two
    // segments meet, the first in the list wins. The `duration` inside the callback is the
    // segment's, not the video's.
    const seconds = secondsAt(point) ?? -1;
    const muted = mutedSegments.find(
      ({ offset, duration }) => seconds >= offset && seconds <= offset + duration,
    );
    if (muted) onMutedSegmentTap?.(muted);
  }
  function onStep(step: string): void {
    // Any step other than 'increment' goes back. From 100 seconds, the steps lead to 130 or 90,
    // within the video's bounds.
    const target = (step === 'increment' ? seekForwardTarget : seekBackTarget)(position, duration);
    onSeek(target);
    // `position` still holds the old time during this call, so the target's text is handed over
    // for speaking instead.
    setSought(textAt(target), target);
    announceSeekStep(textAt(target));
  }

  // `??` keeps a drag to 0 on screen, where `||` would jump back to `position`. The divisions by
  // `duration` here and in the marks need a loaded length, which `CorvaleVodControls` checks
  // before it mounts the bar.
  const shown = dragValue ?? position;
  const played = percent(clampFraction(shown / duration));
  return (
    <View style={[styles.row, TIMELINE_DIRECTION]}>
      <TimeLabel longest={vodElapsedLabel(locale, duration)} testID={`${testID}-elapsed`}>
        {vodElapsedLabel(locale, shown)}
      </TimeLabel>
      <ScrubArea
        onBegin={() => setCorvaleDvrScrubbing(true)}
        onDrag={(point) => setDragValue(secondsAt(point))}
        onRelease={seekTo}
        onTap={onTap}
        onFinish={() => {
          // From here the bar shows `position` again. The scrubbing flag set in `onBegin` is
          // shared outside this component, so it has to be cleared here.
          setDragValue(null);
          setCorvaleDvrScrubbing(false);
        }}
        onStep={onStep}
        accessibilityLabel={intl.formatMessage(messages.bar)}
        accessibilityValue={seekBarAccessibilityValue(spoken)}
        style={styles.bar}
        testID={testID}
      >
        {/* Fingers belong to the bar's gestures; the marks are buttons for screen readers and keyboards. */}
        <View style={styles.track} pointerEvents="none">
          <View style={[styles.stretch, { left: 0, width: played, backgroundColor: fillBrand }]} />
          {mutedSegments.map((segment) => {
            const start = clampFraction(segment.offset / duration);
            // The cap keeps a mark from running past the end: in a video of 1000 seconds, a
            // segment at 900 with a length of 200 starts at 0.9 and gets a width of 0.1, not 0.2.
            const width = clampFraction(segment.duration / duration, 1 - start);
            return (
              <Pressable
                key={`${segment.offset}-${segment.duration}`}
                accessibilityRole="button"
                accessibilityLabel={intl.formatMessage(messages.muted)}
                onPress={() => onMutedSegmentTap?.(segment)}
                style={[styles.stretch, styles.muted, { left: percent(start), width: percent(width) }]}
                testID={`${testID}-muted-${segment.offset}`}
              />
            );
          })}
        </View>
        <View style={[styles.thumb, { left: played }]} pointerEvents="none" />
      </ScrubArea>
      <TimeLabel longest={vodRemainingLabel(locale, 0, duration)} testID={`${testID}-remaining`}>
        {vodRemainingLabel(locale, shown, duration)}
      </TimeLabel>
    </View>
  );
}

/** A time that always takes the width of its longest value, so that the bar doesn't resize under a finger. */
const TimeLabel = ({ longest, children, testID }: { longest: string; children: string; testID: string }) => (
  <View aria-hidden>
    <View style={styles.invisible}>
      <CoreText type="caption" tabularNums>
        {longest}
      </CoreText>
    </View>
    <View style={StyleSheet.absoluteFill}>
      <CoreText type="caption" tabularNums textAlign="center" overMediaShadow testID={testID}>
        {children}
      </CoreText>
    </View>
  </View>
);

/**
 * The thumb is a sibling of the track, whose hidden overflow would clip it to a height of 4. Its
 * negative margin of half its size centres it on the played edge. `invisible` uses opacity because
 * the hidden text must still take up its width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150 },
  bar: { flex: 1, height: CORVALE_SCRUBBER_HEIGHT, justifyContent: 'center' },
  track: {
    height: TRACK_HEIGHT,
    borderRadius: radii.rounded,
    overflow: 'hidden',
    backgroundColor: commonColors.opacWhite8,
  },
  stretch: { position: 'absolute', top: 0, bottom: 0 },
  muted: { backgroundColor: 'rgba(255, 221, 51, 0.9)' },
  thumb: {
    position: 'absolute',
    top: (CORVALE_SCRUBBER_HEIGHT - THUMB_SIZE) / 2,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    marginLeft: -THUMB_SIZE / 2,
    borderRadius: THUMB_SIZE / 2,
    backgroundColor: commonColors.white,
  },
  invisible: { opacity: 0 },
});
