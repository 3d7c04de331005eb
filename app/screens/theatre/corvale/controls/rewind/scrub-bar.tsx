/*
 * Turns touches on the band into seek targets and draws the track, thumb and live dot from the
 * result. A drag only reports its value to the parent and marks scrubbing in shared state; the
 * seek itself waits for the release or a tap. Finishing clears both marks. Steps from a screen
 * reader take a path of their own, which also announces the new place.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { commonColors, radii, spacing, useTheme } from '#app/components';
import { CORVALE_H_INSET, dvrA11yStepTarget, setCorvaleDvrScrubbing, useDvrGapSeconds } from '../../../dvr';
import { dvrBarMessages, lineFraction, scrubTargetForX } from '../../../dvr/bar';
import {
  percent,
  ScrubArea,
  type ScrubPoint,
  seekBarAccessibilityValue,
  useDvrSpokenSeek,
} from '../../../dvr/scrubber';
import { barStyles, LINE_BOTTOM, LIVE_EDGE_DOT_SIZE, TRACK_HEIGHT } from './geometry';

const THUMB_SIZE = 12;
/** The width of the zone right of the line, where a finger snaps to live. */
const SNAP_INSET = CORVALE_H_INSET + LIVE_EDGE_DOT_SIZE + spacing.s0100;

interface CorvaleDvrScrubBarProps {
  position: number;
  /** The live edge, in seconds. */
  duration: number;
  /** Seconds under the finger; infinite when snapped to live, null without a drag. */
  dragValue: number | null;
  onDragValue(value: number | null): void;
  onSeek(seconds: number): void;
  onInteraction(): void;
  dotShown: boolean;
  snapped: boolean;
  atLive: boolean;
  testID: string;
}

export function CorvaleDvrScrubBar(props: CorvaleDvrScrubBarProps) {
  const { position, duration, dragValue, onDragValue, dotShown, snapped, atLive, testID } = props;
  const { formatMessage } = useIntl();
  const { fillBrand, fillLive } = useTheme().colors;
  const gapSeconds = useDvrGapSeconds();
  // The finger wins over the playback position, and the cap turns the infinite value of a snapped
  // drag into the live edge: with a duration of 3600, infinity becomes 3600.
  const shown = Math.min(dragValue ?? position, duration);
  const [spoken, seek, seekAndAnnounce] = useDvrSpokenSeek({
    position,
    liveEdge: duration,
    atLive,
    drag: dragValue === null ? null : { position: shown, snapped },
    gapSeconds,
    onSeek: props.onSeek,
  });

  const span = { liveEdgeSeconds: duration, gapSeconds };
  // `SNAP_INSET` is also where the track ends beside the dot, so during a drag the finger's scale
  // matches the drawn line.
  const targetAt = ({ x, width }: ScrubPoint) =>
    scrubTargetForX({ ...span, x, bandWidth: width, lineInsetRight: SNAP_INSET });
  // Works out the target from the point itself, so a tap, which has no drag value, takes the same
  // path as a release.
  const seekTo = (point: ScrubPoint) => void seek(targetAt(point).offsetSeconds);
  function onDrag(point: ScrubPoint): void {
    const target = targetAt(point);
    // Infinity marks the snap, so that a finger merely close to the live edge isn't taken for one
    // at live.
    onDragValue(target.snapped ? Number.POSITIVE_INFINITY : target.offsetSeconds);
    setCorvaleDvrScrubbing(true);
  }
  // The shared flag must be cleared along with the value, or the row of buttons above would stay
  // hidden after the drag.
  function onFinish(): void {
    onDragValue(null);
    setCorvaleDvrScrubbing(false);
    props.onInteraction();
  }

  // At live the line is full and has no thumb. Otherwise the same percentage sets the width of the
  // played part and the place of the thumb, so the two can't drift apart.
  const played = percent(snapped ? 1 : lineFraction({ ...span, offsetSeconds: shown, dotShown }));
  return (
    <ScrubArea
      onBegin={props.onInteraction}
      onDrag={onDrag}
      onRelease={seekTo}
      onTap={seekTo}
      onFinish={onFinish}
      onStep={(step) => seekAndAnnounce(dvrA11yStepTarget(step, position, duration, gapSeconds))}
      accessibilityLabel={formatMessage(dvrBarMessages.bar)}
      accessibilityValue={seekBarAccessibilityValue(spoken)}
      style={barStyles.band}
      testID={testID}
    >
      <View style={[barStyles.track, dotShown && styles.besideDot]}>
        <View style={[styles.played, { width: played, backgroundColor: fillBrand }]} />
        {!snapped && <View style={[styles.thumb, { left: played }]} />}
      </View>
      {dotShown && (
        <View
          style={[styles.dot, { backgroundColor: snapped ? fillLive : commonColors.white }]}
          testID={`${testID}-live-dot`}
        />
      )}
    </ScrubArea>
  );
}

/**
 * The thumb is taller than the track: (4 - 12) / 2 puts its top 4 points above. Its negative
 * margin of 6 centres it on the end of the played part.
 */
const styles = StyleSheet.create({
  besideDot: { right: SNAP_INSET },
  played: { position: 'absolute', top: 0, bottom: 0, left: 0, borderRadius: radii.rounded },
  thumb: {
    position: 'absolute',
    top: (TRACK_HEIGHT - THUMB_SIZE) / 2,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    marginLeft: -THUMB_SIZE / 2,
    borderRadius: radii.rounded,
    backgroundColor: commonColors.white,
  },
  dot: {
    position: 'absolute',
    right: CORVALE_H_INSET,
    bottom: LINE_BOTTOM - LIVE_EDGE_DOT_SIZE / 2,
    width: LIVE_EDGE_DOT_SIZE,
    height: LIVE_EDGE_DOT_SIZE,
    borderRadius: radii.rounded,
    pointerEvents: 'none',
  },
});
