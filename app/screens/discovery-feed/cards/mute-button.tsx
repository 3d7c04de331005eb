/*
 * Toggles one stored mute setting. The button has no state of its own: a press writes the opposite
 * value through `useStorage`, and the value read from there picks the icon and the label.
 */
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { defineMessages, IconButton, IconVolumeMax, IconVolumeOff, ThemeRegion } from '#app/components';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { FS_ICON_COLOR, MEDIA_SCRIM_OVERRIDE } from '../model';

const messages = defineMessages({
  mute: { id: 'Feed.mute', defaultMessage: 'Mute' },
  unmute: { id: 'Feed.unmute', defaultMessage: 'Unmute' },
});

/** The mute button over the playing video. The setting applies to the whole feed. */
export function FeedMuteButton() {
  const { formatMessage } = useIntl();
  const { value: isMuted, setValue: setMuted } = useStorage(feedMuted);
  // The icon shows the present state, while the label below names what a press will do: a muted
  // feed has the volume-off icon and the label 'Unmute'.
  const Icon = isMuted ? IconVolumeOff : IconVolumeMax;
  return (
    <ThemeRegion theme="overlay" tokenOverrides={MEDIA_SCRIM_OVERRIDE} style={styles.clear}>
      <IconButton
        variant="primary"
        size="small"
        icon={<Icon size={18} fillColor={FS_ICON_COLOR} />}
        accessibilityLabel={formatMessage(isMuted ? messages.unmute : messages.mute)}
        onPress={() => setMuted(!isMuted)}
        testID="feed-mute"
      />
    </ThemeRegion>
  );
}

/**
 * Gives the themed region no fill, so the video shows around the button.
 */
const styles = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });
