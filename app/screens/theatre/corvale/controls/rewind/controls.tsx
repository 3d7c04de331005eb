/*
 * Connects the rewind scrubber to the theatre. `CorvaleRewind` reads the playback window and the
 * seek actions and passes them down; `CorvaleDvrControls` holds the value under the finger and
 * shares it between the scrub bar, which reports it, and the readout, which shows it. The live
 * pill and the readout use the same spot, so a drag hides the one while the other shows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { spacing, TIMELINE_DIRECTION } from '#app/components';
import { GestureExclusionView } from '#app/host';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { dvrWindowOf, isLoadedDuration, useCorvaleDvrScrubbing, useUptimeSeconds } from '../../../dvr';
import { useTheatreTransportControls } from '../../../player-overlay';
import { useLiveTheatre } from '../../../state';
import { SCRUBBER_GRAB_HEIGHT } from './geometry';
import { CorvaleDvrLivePill, CorvaleDvrSeekReadout } from './pills';
import { CorvaleDvrScrubBar } from './scrub-bar';

const TEST_ID = 'corvale-dvr-controls';

interface CorvaleDvrControlsProps {
  position: number;
  /** The live edge, in seconds. */
  duration: number;
  /** Whether playback is behind live. */
  isDvrActive: boolean;
  onSeek(seconds: number): void;
  onReturnToLive(): void;
  onInteraction(): void;
}

/** The scrubber, and over it the way back to live or, during a drag, the readout. */
function CorvaleDvrControls({ isDvrActive, onReturnToLive, ...bar }: CorvaleDvrControlsProps) {
  // The rest goes on to the scrub bar as it is: position, duration, and the seek and interaction
  // callbacks.
  const { position, duration } = bar;
  const isScrubbing = useCorvaleDvrScrubbing();
  // Null without a drag, and infinite when the finger has snapped to live. It lives here because
  // the readout needs it as well as the bar.
  const [dragValue, setDragValue] = useState<number | null>(null);
  // Keeps the buttons above in place while the archive loads.
  if (!isLoadedDuration(duration)) return <View style={styles.band} pointerEvents="none" />;
  // Without a drag, the bar sits at live whenever playback does. During one, only the finger
  // counts: playback may be at live while the finger is far behind it.
  const snapped = dragValue === null ? !isDvrActive : dragValue === Number.POSITIVE_INFINITY;
  // The readout's distance is the live edge minus the finger's place: 3600 and 3000 give 600
  // seconds. The infinite value of a snapped drag is first capped at the duration, which gives 0
  // instead of minus infinity.
  return (
    <View pointerEvents="box-none" testID={TEST_ID}>
      {isDvrActive && (
        <View
          style={[styles.pillRow, isScrubbing && styles.invisible]}
          pointerEvents={isScrubbing ? 'none' : 'box-none'}
          aria-hidden={isScrubbing}
          testID={`${TEST_ID}-live-row`}
        >
          <CorvaleDvrLivePill onReturnToLive={onReturnToLive} testID={`${TEST_ID}-go-to-live`} />
        </View>
      )}
      <GestureExclusionView style={TIMELINE_DIRECTION}>
        <CorvaleDvrScrubBar
          {...bar}
          dragValue={dragValue}
          onDragValue={setDragValue}
          dotShown={isDvrActive || isScrubbing}
          snapped={snapped}
          atLive={!isDvrActive}
          testID={`${TEST_ID}-scrubber`}
        />
      </GestureExclusionView>
      {isScrubbing && (
        <View style={styles.pillRow} pointerEvents="none">
          <CorvaleDvrSeekReadout
            behindSeconds={duration - Math.min(duration, dragValue ?? position)}
            atLive={snapped}
            testID={`${TEST_ID}-seek-readout`}
          />
        </View>
      )}
    </View>
  );
}

/** Feeds the rewind controls with the position, so that progress reports re-render nothing around them. */
export function CorvaleRewind() {
  const { isDvrActive, onDvrSeek, onReturnToLive } = useTheatreTransportControls();
  const { registerInteraction } = useLiveTheatre('controls');
  const stream = useChannelRecord()?.stream;
  const streamAge = useUptimeSeconds(stream?.createdAt, !isDvrActive);
  // Compared field by field, so a new object with the same position and duration causes no render.
  const { dvrPosition, dvrDuration } = useTheatreSelector(
    useShallow((state) => dvrWindowOf(state, streamAge)),
  );
  return (
    <CorvaleDvrControls
      position={dvrPosition}
      duration={dvrDuration}
      isDvrActive={isDvrActive}
      onSeek={onDvrSeek}
      onReturnToLive={onReturnToLive}
      onInteraction={registerInteraction}
    />
  );
}

/**
 * `pillRow` is absolute and ends just above the touch band, so neither the pill nor the readout
 * adds to the height of the controls.
 */
const styles = StyleSheet.create({
  band: { height: SCRUBBER_GRAB_HEIGHT },
  // In the free middle of the row of buttons above.
  pillRow: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: SCRUBBER_GRAB_HEIGHT + spacing.s0100,
    alignItems: 'center',
  },
  invisible: { opacity: 0 },
});
