/*
 * Lays out the buttons over the video: a top row, playback and the choice of view in the middle,
 * and at the bottom a row of buttons above the rewind band. The outer component owns visibility
 * and the fade, and mounts the content only while the fade needs it. The content then picks its
 * pieces from the playback stop, the ad and the rewind state. A drag on the scrubber reaches it
 * through shared state, which lets the bottom row make way for the seek readout.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RotateScreenButton } from '#app/ads/in-stream/controls';
import {
  commonColors,
  GradientScrim,
  type GradientStops,
  ScrimControls,
  spacing,
  ThemeRegion,
  useCollapsableChurnyWrapper,
} from '#app/components';
import { useScreenReaderEnabled } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { CastingIndicator } from '../../cast';
import {
  CORVALE_BAR_HEIGHT,
  CORVALE_ROW_BOTTOM,
  CORVALE_TOP_OFFSET,
  type DvrUnavailableToast,
  useCorvaleDvrScrubbing,
} from '../../dvr';
import {
  CorvaleViewModeBar,
  MuteButton,
  PlayPauseControl,
  TheatreClipButton,
  TopButtons,
  useControlsOverlay,
  useIsRewindUnknown,
  useTheatreTransportControls,
} from '../../player-overlay';
import { useLiveTheatre } from '../../state';
import { usePlaybackStop, useTheatreVideoLoading } from '../../video';
import { CorvaleCoachMarkAnchor } from '../first-run';
import { useHasCorvaleControls } from '../frame';
import { CorvaleCastButton } from './cast-button';
import { useCorvaleChromeFade } from './chrome-fade';
import { useMiddlePlace } from './middle-place';
import {
  CorvaleDvrScrubGradient,
  CorvaleDvrUnavailableBar,
  CorvaleRewind,
  SCRUBBER_GRAB_HEIGHT,
} from './rewind';

interface CorvaleControlsOverlayProps {
  /** Whether the overlay covers only a video box, as in split view, and no safe area. */
  bounded: boolean;
  /** Points at the bottom that the buttons leave free for the chat. */
  bottomInset?: number;
}

/** The buttons over the video, which fade in and out together. Fills its parent. */
export function CorvaleControlsOverlay(props: CorvaleControlsOverlayProps) {
  const controls = useLiveTheatre('controls');
  const collapsable = useCollapsableChurnyWrapper();
  const isVisible = useHasCorvaleControls();
  const fade = useCorvaleChromeFade(isVisible);
  // Called before the early return, as hooks must be, so it also keeps running while the buttons
  // are unmounted.
  const { buttons, dvrUnavailable } = useControlsOverlay();
  if (!fade.isMounted) return null;
  // Touches follow `isVisible`, not the mounted state: once the fade-out begins, the buttons still
  // show for a moment but no longer take taps. While visible, `box-none` lets taps between the
  // buttons through to what lies below.
  return (
    <Animated.View
      ref={buttons}
      pointerEvents={isVisible ? 'box-none' : 'none'}
      onFocus={controls.registerInteraction}
      collapsable={collapsable}
      style={[StyleSheet.absoluteFill, fade.style]}
      testID="corvale-controls"
    >
      <ScrimControls pointerEvents="box-none" style={styles.region}>
        <Content {...props} dvrUnavailable={dvrUnavailable} />
      </ScrimControls>
    </Animated.View>
  );
}

/** Darkens only the bottom rows, so that the chat above and the composer below stay legible. */
const BOTTOM_ROWS_STOPS: GradientStops = [
  [0, 0],
  [0.2, 0.35],
  [0.8, 0.35],
  [1, 0],
];

/**
 * The notice about unavailable rewind comes from the outer component, which stays mounted when
 * this content goes.
 */
interface ContentProps extends CorvaleControlsOverlayProps {
  dvrUnavailable: DvrUnavailableToast;
}

function Content({ bounded, bottomInset = 0, dvrUnavailable }: ContentProps) {
  const { isDvrAvailable, isDvrActive } = useTheatreTransportControls();
  const adIsPlaying = useIsAdPlaying();
  // The playback notice covers the video, with buttons of its own.
  const isStopped = usePlaybackStop() !== null;
  const insets = useSafeAreaInsets();
  // For a screen reader the identity band keeps its buttons, and its whole row.
  const rowOffset = useScreenReaderEnabled() ? CORVALE_ROW_BOTTOM : 0;
  // A bounded box takes neither the top nor the bottom safe area. Otherwise the bottom takes the
  // larger of the two insets, not their sum: 20 for the chat and 34 for the safe area give 34,
  // since both are measured from the same edge.
  const padding = {
    paddingTop: bounded ? EDGE : insets.top + CORVALE_TOP_OFFSET + rowOffset,
    paddingBottom: bounded ? 0 : Math.max(bottomInset, insets.bottom),
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };
  // The first argument is where the top row ends. The middle goes between that and the chat band
  // if enough height is left there; otherwise, and in a bounded box, it just fills the space
  // between the rows. At a height of 800, a top of 100 and a chat band of 300, 400 points are left
  // to compare with `CORVALE_MIDDLE_HEIGHT`.
  const middlePlace = useMiddlePlace(padding.paddingTop + CORVALE_BAR_HEIGHT, !bounded);
  const isScrubbing = useCorvaleDvrScrubbing();
  // Being behind live is enough on its own, so a viewer who has already rewound keeps the
  // scrubber, and with it the way back, even when `isDvrAvailable` is false.
  const canRewind = isDvrAvailable || isDvrActive;
  const isRewindUnknown = useIsRewindUnknown();
  // Neither a stopped playback nor an ad leaves anything to rewind. Within the band, the empty
  // view holds the scrubber's height while it is unknown whether rewind exists, so that the row
  // above doesn't jump when the scrubber arrives.
  const hasRewindBand = !isStopped && !adIsPlaying;
  // A bounded box has the scrub gradient for as long as playback isn't stopped; the full layout
  // adds it only during a drag and otherwise relies on the scrim behind its bottom rows.
  return (
    <>
      {!isStopped && (bounded || isScrubbing) && <CorvaleDvrScrubGradient />}
      <View style={[styles.sections, padding]} pointerEvents="box-none">
        <View style={styles.topRow} pointerEvents="box-none">
          <TopButtons castButton={<CorvaleCastButton />} />
        </View>
        <View style={[styles.middle, middlePlace]} pointerEvents="box-none">
          {!isStopped && (
            <>
              <PlayPause />
              <CastingIndicator />
            </>
          )}
          <View style={styles.viewModes} pointerEvents="box-none">
            {!isStopped && (
              <CorvaleViewModeBar
                isRow={bounded}
                classicCoachMark={<CorvaleCoachMarkAnchor mark="switchToClassic" />}
              />
            )}
          </View>
        </View>
        <View pointerEvents="box-none">
          {!isStopped && !bounded && <GradientScrim stops={BOTTOM_ROWS_STOPS} />}
          <BottomRow isStopped={isStopped} />
          {hasRewindBand && isRewindUnknown && !canRewind && <View style={styles.unknownRewind} />}
          {hasRewindBand && canRewind && <CorvaleRewind />}
          {hasRewindBand && !canRewind && dvrUnavailable.message !== '' && (
            <CorvaleDvrUnavailableBar message={dvrUnavailable.message} onExplain={dvrUnavailable.explain} />
          )}
        </View>
      </View>
    </>
  );
}

function PlayPause() {
  const { onPlayPause } = useTheatreTransportControls();
  const isLoading = useTheatreVideoLoading();
  const isPlaying = useTheatreSelector((state) => state.isPlaying);
  // Reduced to a boolean in the selector, so a move between two states other than `error` leaves
  // the selected value unchanged.
  const isErrored = useTheatreSelector((state) => state.playbackState === 'error');
  return (
    <ThemeRegion theme="overlay" style={styles.clear} pointerEvents="box-none">
      <PlayPauseControl
        isPlaying={isPlaying}
        isLoading={isLoading}
        isError={isErrored}
        onPlayPause={onPlayPause}
        color={commonColors.white}
      />
    </ThemeRegion>
  );
}

function BottomRow({ isStopped }: { isStopped: boolean }) {
  const { playerMode } = useLiveTheatre('playback');
  const { onClips, clipsDimmed, onRotate } = useTheatreTransportControls();
  const hasStream = Boolean(useChannelRecord()?.stream);
  const adIsPlaying = useIsAdPlaying();
  // The seek readout takes this row's place.
  const isScrubbing = useCorvaleDvrScrubbing();
  // Clips need a picture: another player mode, a stopped playback, an ad or a channel without a
  // stream removes the button. `clipsDimmed` only changes the look of a button that is there.
  // Rotating stays possible in all these cases.
  const hasPicture = playerMode === 'video' && !isStopped;
  const canClip = hasPicture && !adIsPlaying && hasStream;
  // During a drag the row turns transparent instead of unmounting, so it keeps its height and the
  // layout holds still. A transparent view would still take touches, hence the change of
  // `pointerEvents`.
  return (
    <View
      style={[styles.row, isScrubbing && styles.invisible]}
      pointerEvents={isScrubbing ? 'none' : 'box-none'}
    >
      <View style={styles.group}>{!isStopped && <MuteButton />}</View>
      <View style={styles.group}>
        {canClip && <TheatreClipButton onPress={onClips} dimmed={clipsDimmed} />}
        <View>
          <RotateScreenButton onPress={onRotate} testID="player-controls-rotate" />
          <CorvaleCoachMarkAnchor mark="rotate" />
        </View>
      </View>
    </View>
  );
}

// Buttons are 48 wide with their glyph in the middle: at 4 from the edge, the glyphs line up with texts at 16.
const EDGE = spacing.s0050;

/**
 * `space-between` keeps the top and bottom rows at their edges even when the middle is placed
 * absolutely and no longer fills the space between them.
 */
const styles = StyleSheet.create({
  region: { flex: 1 },
  clear: { backgroundColor: 'transparent' },
  sections: { flex: 1, justifyContent: 'space-between' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: EDGE,
  },
  topRow: { height: CORVALE_BAR_HEIGHT, justifyContent: 'center', paddingHorizontal: EDGE },
  group: { flexDirection: 'row', alignItems: 'center' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  viewModes: { position: 'absolute', top: 0, bottom: 0, end: spacing.s0150, justifyContent: 'center' },
  invisible: { opacity: 0 },
  unknownRewind: { height: SCRUBBER_GRAB_HEIGHT, pointerEvents: 'none' },
});
