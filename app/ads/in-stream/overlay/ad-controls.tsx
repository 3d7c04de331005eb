/*
 * Draws the buttons that lie over a playing ad, in two groups: play and minimize fill the area
 * above the bottom row, while mute, rotate and an optional unmute prompt sit at that row's end.
 * Neither group holds state. The icon, its label and the prompt follow the props, and presses
 * leave through callbacks, so the parent decides when the groups are mounted and for how long.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet } from 'react-native';
import {
  CoreText,
  IconVolumeMax,
  IconVolumeOff,
  OverlayIconButton,
  ScrimControls,
  spacing,
} from '#app/components';
import { type CornerOptions, RotateScreenButton, TheatreAdMinimizeButton } from '../controls';
import { messages } from './messages';

interface AdTopControlsProps extends CornerOptions {
  onMinimize(): void;
  playControl: ReactNode;
}

/** An ad's controls above the bottom row. Fills its parent. */
export function AdTopControls({ onMinimize, playControl, ...corner }: AdTopControlsProps) {
  // With `box-none`, touches between the buttons fall through to the tap layer behind. This
  // container fills its parent, so otherwise it would take them and a tap on the video could no
  // longer hide the controls.
  return (
    <ScrimControls style={styles.top} pointerEvents="box-none">
      {playControl}
      <TheatreAdMinimizeButton {...corner} onPress={onMinimize} />
    </ScrimControls>
  );
}

interface AdRowControlsProps {
  muted: boolean;
  showUnmuteTooltip: boolean;
  /**
   * Runs for both the prompt and the mute button, so either one toggles the sound and ends the
   * prompt.
   */
  onMutePress(): void;
  onRotate(): void;
}

/** An ad's controls at the end of the bottom row. */
export function AdRowControls({ muted, showUnmuteTooltip, onMutePress, onRotate }: AdRowControlsProps) {
  const { formatMessage } = useIntl();
  return (
    <ScrimControls style={styles.row}>
      {showUnmuteTooltip && (
        <Pressable
          accessibilityRole="button"
          onPress={onMutePress}
          style={styles.prompt}
          testID="theatre-ad-unmute-prompt"
        >
          <CoreText type="caption" color="overlay" bold numberOfLines={1} textAlign="right">
            {formatMessage(messages.unmutePrompt)}
          </CoreText>
        </Pressable>
      )}
      <OverlayIconButton
        icon={muted ? IconVolumeOff : IconVolumeMax}
        label={formatMessage(muted ? messages.unmute : messages.mute)}
        onPress={onMutePress}
        testID="theatre-ad-mute"
      />
      <RotateScreenButton onPress={onRotate} testID="theatre-ad-rotate" />
    </ScrimControls>
  );
}

const styles = StyleSheet.create({
  top: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  // Above the row, which has no room for the prompt in portrait.
  prompt: { position: 'absolute', bottom: '100%', end: spacing.s0150, width: 160 },
});
