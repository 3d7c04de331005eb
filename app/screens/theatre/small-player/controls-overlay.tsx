import { type ReactNode, useEffect, useRef } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import {
  CoreText,
  commonColors,
  hasKeyboardFocus,
  IconAngleUp,
  IconButton,
  IconClose,
  type IconComponent,
  IconMiniPlayerPause,
  IconMiniPlayerPlay,
  IconVolumeMax,
  IconVolumeOff,
  LoadingSpinner,
  moveScreenReaderTo,
  PRESS_ACTIONS,
  ScrimControls,
  spacing,
} from '#app/components';
import { accessibility } from '#app/platform';
import type { PlayerMode } from '#app/theatre-session';
import { CastingIndicator } from '../cast';
import type { ControlsVisibility } from '../contracts';
import { useTheatrePlaybackPreparing } from '../video';
import { messages } from './messages';

interface MiniPlayerControls {
  channelName: string;
  controls: ControlsVisibility;
  /** Whether a gate or an error blocks the stream, which only the full theatre can explain. */
  isBlocked: boolean;
  isPlaying: boolean;
  isMuted: boolean;
  /** Called by the play button. Without this callback or the next, its button is left out. */
  onSetPlaying?(isPlaying: boolean): void;
  onSetMuted?(isMuted: boolean): void;
  onExpand(): void;
  onClose(): void;
}

/** The mini player's controls, with the loading state and the cast device's name. */
export function MiniPlayerControlsOverlayHost({
  playerMode,
  ...controls
}: MiniPlayerControls & { playerMode: PlayerMode }) {
  return (
    <MiniPlayerControlsOverlay
      {...controls}
      isPreparing={useTheatrePlaybackPreparing()}
      bottomEndSlot={
        playerMode === 'casting' && <CastingIndicator testID="android-mini-player-cast-footnote" />
      }
    />
  );
}

type OverlayProps = MiniPlayerControls & { isPreparing: boolean; bottomEndSlot: ReactNode };

function MiniPlayerControlsOverlay(props: OverlayProps) {
  const { controls, isBlocked, isPreparing, isPlaying, isMuted, onSetPlaying, onSetMuted } = props;
  const { formatMessage } = useIntl();
  const focusTarget = useRef<HostInstance>(null);
  useEffect(() => {
    if (focusTarget.current && accessibility().get().isScreenReaderOn)
      moveScreenReaderTo(focusTarget.current);
  }, []);
  const buttons = useRef<HostInstance>(null);
  const { keepWhile } = controls;
  useEffect(() => keepWhile(() => hasKeyboardFocus(buttons.current)), [keepWhile]);

  const button = (name: string, Icon: IconComponent, label: MessageDescriptor, act: () => void) => (
    <IconButton
      variant="overlay"
      icon={<Icon size={20} fillColor={commonColors.white} />}
      accessibilityLabel={formatMessage(label)}
      onPress={() => {
        // Restarts the timer, also for controls that a switch has shown: the small picture has no button that hides them.
        if (controls.active) controls.show();
        act();
      }}
      testID={`mini-player-${name}`}
    />
  );
  const showsButtons = controls.active || isBlocked;
  const pressAssisted = showsButtons ? props.onExpand : () => controls.toggle(true);

  return (
    <ScrimControls style={styles.overlay}>
      <Pressable
        ref={focusTarget}
        role="button"
        aria-label={formatMessage(messages.window, { channel: props.channelName })}
        onPress={showsButtons ? props.onExpand : controls.show}
        onAccessibilityTap={pressAssisted}
        accessibilityActions={PRESS_ACTIONS}
        onAccessibilityAction={pressAssisted}
        style={[StyleSheet.absoluteFill, showsButtons && styles.scrim]}
        testID="mini-player-tap-layer"
      />
      <View ref={buttons} style={styles.sections} pointerEvents="box-none" testID="mini-player-controls">
        <View style={styles.row} pointerEvents="box-none">
          {showsButtons && button('expand', IconAngleUp, messages.expand, props.onExpand)}
          {showsButtons && button('close', IconClose, messages.close, props.onClose)}
        </View>
        <View style={styles.centre} pointerEvents="box-none">
          {isBlocked ? (
            <View pointerEvents="none">
              <CoreText type="caption" color="overlay" textAlign="center">
                {formatMessage(messages.blocked)}
              </CoreText>
            </View>
          ) : isPreparing ? (
            <LoadingSpinner
              color={commonColors.white}
              accessibilityLabel={formatMessage(messages.preparing)}
              testID="mini-player-preparing"
            />
          ) : null}
        </View>
        <View style={styles.row} pointerEvents="box-none">
          <View style={styles.group}>
            {showsButtons &&
              onSetPlaying &&
              button(
                'play-pause',
                isPlaying ? IconMiniPlayerPause : IconMiniPlayerPlay,
                isPlaying ? messages.pause : messages.play,
                () => onSetPlaying(!isPlaying),
              )}
            {showsButtons &&
              onSetMuted &&
              button(
                'mute',
                isMuted ? IconVolumeOff : IconVolumeMax,
                isMuted ? messages.unmute : messages.mute,
                () => onSetMuted(!isMuted),
              )}
          </View>
          <View style={styles.bottomEnd} pointerEvents="none">
            {props.bottomEndSlot}
          </View>
        </View>
      </View>
    </ScrimControls>
  );
}

const BUTTON = 40;

const styles = StyleSheet.create({
  overlay: StyleSheet.absoluteFill,
  scrim: { backgroundColor: commonColors.opacBlack7 },
  sections: { flex: 1, justifyContent: 'space-between' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: BUTTON },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  group: { flexDirection: 'row' },
  bottomEnd: { flexShrink: 1, paddingHorizontal: spacing.s0100 },
});
