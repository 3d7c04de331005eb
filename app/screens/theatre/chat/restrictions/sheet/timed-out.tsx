import { useEffect } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { Button, defineMessages, formatDuration, useTimeoutCountdown } from '#app/components';
import { strikeTitles } from '../strike-titles';
import { buttonLabels } from './copy';
import { SheetColumn, SheetMessage } from './parts';

const messages = defineMessages({
  here: {
    id: 'TimedOut.here',
    defaultMessage:
      "You are currently timed out from this channel's chat. You can chat again in {timeoutRemaining}.",
  },
  shared: {
    id: 'TimedOut.shared',
    defaultMessage:
      "You are currently timed out from {channel}''s chat. You can chat again in {timeoutRemaining} or when Shared Chat ends.",
  },
});

export const timedOutContentTitle = (intl: IntlShape): string => intl.formatMessage(strikeTitles.timeout);

interface TimedOutContentProps {
  expiresAt: number | null;
  /** The other channel of the shared chat, if its moderators gave the timeout. */
  sharedChatChannel?: string;
  onElapsed(): void;
  onClose(): void;
  testID?: string;
}

export function TimedOutContent(props: TimedOutContentProps) {
  const { sharedChatChannel: channel, onElapsed, onClose, testID = 'chat-timed-out-sheet' } = props;
  const intl = useIntl();
  const { secondsRemaining, elapsed } = useTimeoutCountdown(props.expiresAt);
  useEffect(() => {
    if (elapsed) onElapsed();
  }, [elapsed, onElapsed]);
  const timeoutRemaining = formatDuration(intl, secondsRemaining);
  return (
    <SheetColumn testID={testID}>
      <SheetMessage testID={`${testID}-message`}>
        {intl.formatMessage(channel ? messages.shared : messages.here, { channel, timeoutRemaining })}
      </SheetMessage>
      <Button fullWidth onPress={onClose} testID={`${testID}-cta`}>
        {intl.formatMessage(buttonLabels.gotit)}
      </Button>
    </SheetColumn>
  );
}
