import { useIntl } from 'react-intl';
import { IconButton, IconNavSettings } from '#app/components';
import { useChatHandle } from '#app/theatre-session';
import { messages } from './messages';

export function ChatSettingsButton() {
  return (
    <IconButton
      icon={<IconNavSettings size={20} fillColor="textAlt2" />}
      accessibilityLabel={useIntl().formatMessage(messages.title)}
      onPress={useChatHandle().openSettings}
      testID="chat-settings-button"
    />
  );
}
