import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RotateScreenButton } from '#app/ads/in-stream/controls';
import {
  commonColors,
  GradientScrim,
  type GradientStops,
  IconAngleDown,
  IconNavSettings,
  IconPlatformShare,
  IconVolumeMax,
  IconVolumeOff,
  ScrimControls,
  spacing,
  ThemeRegion,
  useCollapsableChurnyWrapper,
} from '#app/components';
import { useScreenReaderEnabled } from '#app/platform';
import { useTheatreSelector } from '#app/theatre-session';
import type { TheatreControlsProps } from '../../contracts';
import {
  CORVALE_BAR_HEIGHT,
  CORVALE_ROW_BOTTOM,
  CORVALE_TOP_OFFSET,
  type DvrUnavailableToast,
  useCorvaleDvrScrubbing,
} from '../../dvr';
import {
  ControlButton,
  MoreButton,
  playerControlMessages as messages,
  PlayPauseControl,
  TheatreClipButton,
  type TheatreTransportControls,
  useControlsOverlay,
} from '../../player-overlay';
import { usePlaybackStop, useTheatreVideoLoading } from '../../video';
import { CorvaleCastButton } from './cast-button';
import { useCorvaleChromeFade } from './chrome-fade';
import { useMiddlePlace } from './middle-place';
import { CorvaleDvrScrubGradient, CorvaleDvrUnavailableBar, CorvaleRewind } from './rewind';

interface Transport {
  theatre: TheatreControlsProps;
  transport: TheatreTransportControls;
}

interface CorvaleControlsOverlayProps extends Transport {
  /** Whether the overlay covers only a video box, as in split view, and no safe area. */
  bounded: boolean;
  /** Points at the bottom that the buttons leave free for the chat. */
  bottomInset?: number;
  viewModeBar?: ReactNode;
  rotateCoachMark?: ReactNode;
}

/** The buttons over the video, which fade in and out together. Fills its parent. */
export function CorvaleControlsOverlay(props: CorvaleControlsOverlayProps) {
  const { theatre, transport } = props;
  const { controls } = theatre;
  const collapsable = useCollapsableChurnyWrapper();
  const isStopped = usePlaybackStop(theatre) !== null;
  // The controls stay visible when the video plays elsewhere.
  const isVisible = controls.visible || theatre.playerMode === 'casting';
  const fade = useCorvaleChromeFade(isVisible);
  const { buttons, dvrUnavailable } = useControlsOverlay(theatre, transport);
  if (!fade.isMounted) return null;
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
        <Content {...props} isStopped={isStopped} dvrUnavailable={dvrUnavailable} />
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

interface ContentProps extends CorvaleControlsOverlayProps {
  /** Whether the playback notice covers the video, with buttons of its own. */
  isStopped: boolean;
  dvrUnavailable: DvrUnavailableToast;
}

function Content(props: ContentProps) {
  const { theatre, transport, bounded, bottomInset = 0, isStopped, dvrUnavailable } = props;
  const insets = useSafeAreaInsets();
  // For a screen reader the identity band keeps its buttons, and its whole row.
  const rowOffset = useScreenReaderEnabled() ? CORVALE_ROW_BOTTOM : 0;
  const padding = {
    paddingTop: bounded ? EDGE : insets.top + CORVALE_TOP_OFFSET + rowOffset,
    paddingBottom: bounded ? 0 : Math.max(bottomInset, insets.bottom),
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };
  const middlePlace = useMiddlePlace(padding.paddingTop + CORVALE_BAR_HEIGHT, !bounded);
  const isScrubbing = useCorvaleDvrScrubbing();
  const canRewind = transport.isDvrAvailable || transport.isDvrActive;
  const hasRewindBand = !isStopped && !theatre.adIsPlaying;
  return (
    <>
      {!isStopped && (bounded || isScrubbing) && <CorvaleDvrScrubGradient />}
      <View style={[styles.sections, padding]} pointerEvents="box-none">
        <TopRow theatre={theatre} transport={transport} />
        <View style={[styles.middle, middlePlace]} pointerEvents="box-none">
          {!isStopped && <PlayPause transport={transport} />}
          <View style={styles.viewModes} pointerEvents="box-none">
            {props.viewModeBar}
          </View>
        </View>
        <View pointerEvents="box-none">
          {!isStopped && !bounded && <GradientScrim stops={BOTTOM_ROWS_STOPS} />}
          <BottomRow {...props} />
          {hasRewindBand && canRewind && <CorvaleRewind theatre={theatre} transport={transport} />}
          {hasRewindBand && !canRewind && dvrUnavailable.message !== '' && (
            <CorvaleDvrUnavailableBar message={dvrUnavailable.message} onExplain={dvrUnavailable.explain} />
          )}
        </View>
      </View>
    </>
  );
}

function TopRow({ theatre, transport }: Transport) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.row, styles.topRow]} pointerEvents="box-none">
      <ControlButton
        name="minimize"
        icon={IconAngleDown}
        label={formatMessage(messages.minimize)}
        onPress={transport.onBack}
      />
      <View style={styles.group}>
        <CorvaleCastButton theatre={theatre} />
        <ControlButton
          name="share"
          icon={IconPlatformShare}
          label={formatMessage(messages.share)}
          onPress={transport.onShare}
        />
        <ControlButton
          name="settings"
          icon={IconNavSettings}
          label={formatMessage(messages.settings)}
          onPress={transport.onSettings}
        />
        <MoreButton onPress={transport.onMore} />
      </View>
    </View>
  );
}

function PlayPause({ transport }: Pick<Transport, 'transport'>) {
  const isLoading = useTheatreVideoLoading();
  const isPlaying = useTheatreSelector((state) => state.isPlaying);
  const isErrored = useTheatreSelector((state) => state.playbackState === 'error');
  return (
    <ThemeRegion theme="overlay" style={styles.clear} pointerEvents="box-none">
      <PlayPauseControl
        isPlaying={isPlaying}
        isLoading={isLoading}
        isError={isErrored}
        onPlayPause={transport.onPlayPause}
        color={commonColors.white}
      />
    </ThemeRegion>
  );
}

function BottomRow({ theatre, transport, isStopped, rotateCoachMark }: ContentProps) {
  const { formatMessage } = useIntl();
  const isMuted = useTheatreSelector((state) => state.isMuted);
  // The seek readout takes this row's place.
  const isScrubbing = useCorvaleDvrScrubbing();
  const hasPicture = theatre.playerMode === 'video' && !isStopped;
  const canClip = hasPicture && !theatre.adIsPlaying && Boolean(theatre.channel?.stream);
  return (
    <View
      style={[styles.row, isScrubbing && styles.invisible]}
      pointerEvents={isScrubbing ? 'none' : 'box-none'}
    >
      <View style={styles.group}>
        {hasPicture && (
          <ControlButton
            name="mute"
            icon={isMuted ? IconVolumeOff : IconVolumeMax}
            label={formatMessage(isMuted ? messages.unmute : messages.mute)}
            onPress={transport.onMuteToggle}
          />
        )}
      </View>
      <View style={styles.group}>
        {canClip && <TheatreClipButton onPress={transport.onClips} dimmed={transport.clipsDimmed} />}
        <View>
          <RotateScreenButton onPress={transport.onRotate} testID="player-controls-rotate" />
          {rotateCoachMark}
        </View>
      </View>
    </View>
  );
}

// Buttons are 48 wide with their glyph in the middle: at 4 from the edge, the glyphs line up with texts at 16.
const EDGE = spacing.s0050;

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
  topRow: { height: CORVALE_BAR_HEIGHT },
  group: { flexDirection: 'row', alignItems: 'center' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  viewModes: { position: 'absolute', top: 0, bottom: 0, end: spacing.s0150, justifyContent: 'center' },
  invisible: { opacity: 0 },
});
