import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconZibs } from '#app/components';
import { useChannel } from '#app/theatre-session';
import type { TrayButtonProps } from './types';

const messages = defineMessages({
  label: { id: 'CheerTrayButton.label', defaultMessage: 'Cheer with Zibs' },
});

export function CheerTrayButton(props: TrayButtonProps) {
  const { isActive, isTyping, isNarrow, hasMessageTray, viewerBanned, onPress } = props;
  const { formatMessage } = useIntl();
  const { viewer, requireLogin } = useChannel();
  // Beside a notch, the text would get one word a line.
  if (isTyping && isNarrow) return null;
  return (
    <IconButton
      variant="secondary"
      icon={<IconZibs size={24} fillColor={isActive ? 'textLink' : 'textBase'} />}
      accessibilityLabel={formatMessage(messages.label)}
      accessibilityState={{ expanded: isActive }}
      disabled={viewerBanned || hasMessageTray}
      onPress={viewer.isLoggedIn ? onPress : () => requireLogin()}
      testID="chat-tray-button-cheer"
    />
  );
}
