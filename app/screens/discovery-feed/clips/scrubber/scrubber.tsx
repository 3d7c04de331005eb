/*
 * Draws the seek bar and turns drags and screen reader steps into seeks. Gestures call back
 * through a snapshot of the newest props, which moves the track, updates the time text and
 * previews the frame at a limited rate. The exact position goes straight to the track, while React
 * state holds just the whole second and whether a drag is on.
 */
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatDigitalDuration } from '#app/components';
import { GestureExclusionView } from '#app/host';
import { clock, isWithin, useLatestRef, useScreenReaderEnabled, useTicks } from '#app/platform';
import { createScrubGestures, ScrubArea, type ScrubSnapshot, type ScrubStep } from '#app/player/scrub';
import { type ClipMotion, ProgressTrack, useGlidingPosition } from '../progress';

const messages = defineMessages({
  label: { id: 'Clip.seek', defaultMessage: 'Seek' },
  time: { id: 'Clip.time', defaultMessage: '{position} / {duration}' },
});

/**
 * Exported so that the layout around the bar can allow for it; the touch area below uses the same
 * height.
 */
export const CLIP_SCRUBBER_TOUCH_HEIGHT = 32;
const STEP_SECONDS = 5;
/** The video follows a drag at most this often: every seek decodes from a key frame. */
const PREVIEW_MS = 120;

/**
 * The scrub callbacks go to the gestures unchanged, through the snapshot.
 */
interface ClipScrubberProps
  extends ClipMotion,
    Pick<ScrubSnapshot, 'onSeekInteraction' | 'onScrubStart' | 'onScrubComplete' | 'onScrubCancel'> {
  visible: boolean;
  /** Shows the frame under the finger. */
  onPreview(position: number): void;
}

/** The active clip's seek bar. A drag re-renders only this component, once for each second of the clip. */
export function ClipScrubber(props: ClipScrubberProps) {
  const { positionRef, duration, visible, onPreview } = props;
  const { formatMessage, locale } = useIntl();
  const position = useGlidingPosition(props);
  const [isDragging, setDragging] = useState(false);
  // Whole seconds keep renders few: moving from 7.1 to 7.9 sets 7 both times, and React skips a
  // state that hasn't changed.
  const [second, setSecond] = useState(0);
  const previewedAt = useRef(0);

  const isScreenReaderOn = useScreenReaderEnabled();
  // The time is otherwise visible only during a drag, which updates it itself. A screen reader can
  // ask for it at any moment, so then it ticks each second; null stops the ticks.
  useTicks(isScreenReaderOn && !isDragging ? 1000 : null, () => setSecond(Math.floor(positionRef.current)));

  function show(seconds: number): void {
    position.set(seconds);
    setSecond(Math.floor(seconds));
  }
  // The props are spread first, so that the setters defined here win over any of the same name.
  const snapshot = useLatestRef<ScrubSnapshot>({
    ...props,
    setSampledPosition: show,
    // Null ends the drag and puts the bar back at the playback position.
    setDragPosition(seconds) {
      setDragging(seconds !== null);
      show(seconds ?? positionRef.current);
      // The bar has already moved by now; only the preview is held back. With previews at 0 ms, a
      // move at 80 ms is skipped and one at 150 ms is shown.
      if (seconds === null || isWithin(PREVIEW_MS, previewedAt.current)) return;
      previewedAt.current = clock().now();
      onPreview(seconds);
    },
  });
  // Created once, so a drag keeps its handlers across renders. They read the snapshot when called
  // and so still see new props.
  const [gestures] = useState(() => createScrubGestures(() => snapshot.current));

  // A step is a tap on a bar as wide as the clip is long, so one unit of x is one second. In a 30
  // second clip at 12, an increment taps x 17 of width 30. Near the ends x can leave the range: a
  // decrement at 2 gives -3.
  const step = (direction: ScrubStep) =>
    gestures.onTap({
      x: positionRef.current + (direction === 'increment' ? STEP_SECONDS : -STEP_SECONDS),
      width: duration,
    });
  const text = formatMessage(messages.time, {
    position: formatDigitalDuration(locale, second, { unpaddedLeading: true }),
    duration: formatDigitalDuration(locale, duration, { unpaddedLeading: true }),
  });
  // With box-none the layer itself takes no touches, so those beside the bar reach what lies
  // beneath.
  return (
    <View pointerEvents="box-none" style={[styles.layer, { opacity: Number(visible) }]}>
      {isDragging && (
        <View pointerEvents="none" aria-hidden style={styles.time}>
          <CoreText bold color="overlay">
            {text}
          </CoreText>
        </View>
      )}
      <GestureExclusionView>
        <ScrubArea
          {...gestures}
          onStep={step}
          accessibilityLabel={formatMessage(messages.label)}
          accessibilityValue={{ min: 0, max: Math.floor(duration), now: second, text }}
          style={styles.area}
          testID="feed-clip-scrubber"
        >
          <ProgressTrack position={position} duration={duration} height={isDragging ? 8 : 3} />
        </ScrubArea>
      </GestureExclusionView>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 16, right: 16, bottom: 0, zIndex: 1 },
  time: { alignSelf: 'center', marginBottom: 16 },
  area: { height: CLIP_SCRUBBER_TOUCH_HEIGHT, justifyContent: 'flex-end', paddingBottom: 6 },
});
