import { useIntl } from 'react-intl';
import { Button, defineMessages, IconNotificationError } from '#app/components';
import { ChatNoticeRow } from './notice-row';

const messages = defineMessages({
  refused: { id: 'ChatLoginRefused.title', defaultMessage: "Chat didn''t accept your login" },
  logIn: { id: 'ChatLoginRefused.logIn', defaultMessage: 'Log in again' },
});

interface ChatLoginRefusedTrayProps {
  backgroundColor?: string;
  onLogIn(): void;
}

/** A banner above the composer while chat refuses the viewer's login. */
export function ChatLoginRefusedTray({ backgroundColor, onLogIn }: ChatLoginRefusedTrayProps) {
  const { formatMessage } = useIntl();
  return (
    <ChatNoticeRow
      icon={<IconNotificationError size={16} fillColor="textError" />}
      label={formatMessage(messages.refused)}
      backgroundColor={backgroundColor}
      action={
        <Button variant="text" size="small" onPress={onLogIn} testID="chat-login-refused-log-in">
          {formatMessage(messages.logIn)}
        </Button>
      }
      testID="chat-login-refused"
    />
  );
}
