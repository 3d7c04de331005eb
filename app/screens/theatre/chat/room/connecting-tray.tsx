import { useIntl } from 'react-intl';
import { defineMessages, LoadingSpinner } from '#app/components';
import { ChatNoticeRow } from './notice-row';

const messages = defineMessages({
  connecting: { id: 'ChatConnectingTray.title', defaultMessage: 'Connecting to Chat' },
});

export interface ChatConnectingTrayProps {
  backgroundColor?: string;
  testID?: string;
}

/** A banner above the composer while the connection is lost. */
export function ChatConnectingTray({
  backgroundColor,
  testID = 'chat-connecting-tray',
}: ChatConnectingTrayProps) {
  return (
    <ChatNoticeRow
      icon={<LoadingSpinner size="small" delay={0} />}
      label={useIntl().formatMessage(messages.connecting)}
      backgroundColor={backgroundColor}
      testID={testID}
    />
  );
}
