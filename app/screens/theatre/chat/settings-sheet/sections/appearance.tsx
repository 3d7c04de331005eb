import { useIntl } from 'react-intl';
import {
  defineMessages,
  IconEmoticonsAll,
  IconMediaVideo,
  IconPlay,
  IconVisibilityShown,
} from '#app/components';
import { chatReadableColorsEnabled, useGifChatSupported } from '../../room';
import { useChatSettingsSheet } from '../context';
import { SettingsSection, StoredToggleRow, ToggleRow } from '../rows';

const messages = defineMessages({
  heading: { id: 'ChatSettings.appearance', defaultMessage: 'Appearance' },
  readableColors: { id: 'ChatSettings.readableColors', defaultMessage: 'Readable name colors' },
  emoteAnimations: { id: 'ChatSettings.emoteAnimations', defaultMessage: 'Animate emotes' },
  gifs: { id: 'ChatSettings.gifs', defaultMessage: 'Show GIFs' },
  gifAnimations: { id: 'ChatSettings.gifAnimations', defaultMessage: 'Animate GIFs' },
});

export function AppearanceSection() {
  const { formatMessage } = useIntl();
  const { settings, onChange } = useChatSettingsSheet();
  const gifRenderingEnabled = useGifChatSupported();
  return (
    <SettingsSection heading={formatMessage(messages.heading)}>
      <StoredToggleRow
        icon={IconVisibilityShown}
        label={formatMessage(messages.readableColors)}
        setting={chatReadableColorsEnabled}
        analyticsName="readable_colors"
        testID="chat-settings-readable-colors"
      />
      <ToggleRow
        icon={IconEmoticonsAll}
        label={formatMessage(messages.emoteAnimations)}
        checked={settings.emoteAnimationsEnabled}
        onValueChange={(emoteAnimationsEnabled) => onChange({ emoteAnimationsEnabled })}
        testID="chat-settings-emote-animations"
      />
      {gifRenderingEnabled && (
        <>
          <ToggleRow
            icon={IconMediaVideo}
            label={formatMessage(messages.gifs)}
            checked={settings.gifsEnabled}
            onValueChange={(gifsEnabled) => onChange({ gifsEnabled })}
            testID="chat-settings-gifs"
          />
          <ToggleRow
            icon={IconPlay}
            label={formatMessage(messages.gifAnimations)}
            checked={settings.gifAnimationsEnabled}
            disabled={!settings.gifsEnabled}
            onValueChange={(gifAnimationsEnabled) => onChange({ gifAnimationsEnabled })}
            testID="chat-settings-gif-animations"
          />
        </>
      )}
    </SettingsSection>
  );
}
