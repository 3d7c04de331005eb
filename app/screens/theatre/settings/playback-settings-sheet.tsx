import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, CoreText, defineMessages, Radio, spacing, Toggle } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { useTheatrePlayerControls, useTheatreQualityOptions } from '../video';

const messages = defineMessages({
  title: { id: 'PlaybackSettings.title', defaultMessage: 'Playback settings' },
  quality: { id: 'PlaybackSettings.quality', defaultMessage: 'Quality' },
  audioOnly: { id: 'PlaybackSettings.audioOnly', defaultMessage: 'Audio only' },
  chatOnly: { id: 'PlaybackSettings.chatOnly', defaultMessage: 'Chat only' },
});

/** The playback settings: video quality, or a mode without video. */
export function PlaybackSettingsSheet() {
  const isOpen = useTheatreSelector((state) => state.settingsOpen);
  const setOpen = useTheatreSelector((state) => state.setSettingsOpen);
  const { formatMessage } = useIntl();
  return (
    <BottomSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      title={formatMessage(messages.title)}
      testID="playback-settings"
    >
      <Settings />
    </BottomSheet>
  );
}

/** Mounted only while the sheet is: the player reports every change of its quality. */
function Settings() {
  const { playerRef, ...playback } = useTheatrePlayerControls();
  const { formatMessage } = useIntl();
  const { options, active, unavailableReason } = useTheatreQualityOptions();
  return (
    <View style={styles.content}>
      <CoreText bold accessibilityRole="header">
        {formatMessage(messages.quality)}
      </CoreText>
      <View accessibilityRole="radiogroup" style={styles.options}>
        {options.map((option) => (
          <View key={option.value} style={[styles.option, option.disabled && styles.disabled]}>
            <Radio
              checked={option === active}
              onChange={option.disabled ? undefined : () => playerRef.current?.selectQuality(option)}
              label={<CoreText>{option.label}</CoreText>}
              accessibilityLabel={option.label}
              testID={`quality-${option.value}`}
            />
          </View>
        ))}
      </View>
      {unavailableReason && (
        <CoreText type="caption" color="alt-2">
          {unavailableReason.message}
        </CoreText>
      )}
      <Toggle
        checked={playback.isAudioOnly}
        onValueChange={playback.onAudioOnlyChange}
        label={formatMessage(messages.audioOnly)}
        testID="playback-settings-audio-only"
      />
      <Toggle
        checked={playback.isChatOnly}
        onValueChange={playback.onChatOnlyChange}
        label={formatMessage(messages.chatOnly)}
        testID="playback-settings-chat-only"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.s0200, paddingBottom: spacing.s0200 },
  options: { gap: spacing.s0050 },
  option: { minHeight: 40, justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
