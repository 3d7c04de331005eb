import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet } from 'react-native';
import {
  CoreText,
  IconVolumeMax,
  IconVolumeOff,
  OverlayIconButton,
  spacing,
  ThemeRegion,
} from '#app/components';
import { type CornerOptions, RotateScreenButton, TheatreAdMinimizeButton } from '../controls';
import { messages } from './messages';

/** The scrim is enough behind the buttons. */
const PLAIN_GLYPHS = { backgroundOverlay: 'transparent' };

interface AdTopControlsProps extends CornerOptions {
  onMinimize(): void;
  playControl: ReactNode;
}

/** An ad's controls above the bottom row. Fills its parent. */
export function AdTopControls({ onMinimize, playControl, ...corner }: AdTopControlsProps) {
  return (
    <ThemeRegion theme="overlay" tokenOverrides={PLAIN_GLYPHS} style={styles.top} pointerEvents="box-none">
      {playControl}
      <TheatreAdMinimizeButton {...corner} onPress={onMinimize} />
    </ThemeRegion>
  );
}

interface AdRowControlsProps {
  muted: boolean;
  showUnmuteTooltip: boolean;
  onMutePress(): void;
  onRotate(): void;
}

/** An ad's controls at the end of the bottom row. */
export function AdRowControls({ muted, showUnmuteTooltip, onMutePress, onRotate }: AdRowControlsProps) {
  const { formatMessage } = useIntl();
  return (
    <ThemeRegion theme="overlay" tokenOverrides={PLAIN_GLYPHS} style={styles.row}>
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
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  top: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'transparent' },
  row: { flexDirection: 'row', alignItems: 'center', backgroundColor: 'transparent' },
  // Above the buttons: an upright phone has no room for it in the row.
  prompt: { position: 'absolute', bottom: '100%', end: spacing.s0150, width: 160 },
});
