import { useState } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { InFeatureNotification, StatusMessage, useTimeoutCountdown } from '#app/components';
import { useAnnouncement } from '#app/platform';
import { messages } from '../messages';

export function LoadErrorBanner({ testID }: { testID: string }) {
  const { formatMessage } = useIntl();
  const message = {
    title: formatMessage(messages.unavailable),
    description: formatMessage(messages.tryLater),
  };
  return (
    <StatusMessage message={message.title}>
      <InFeatureNotification type="error" message={message} testID={testID} />
    </StatusMessage>
  );
}

export function SendErrorBanner({ text }: { text: MessageDescriptor }) {
  const description = useIntl().formatMessage(text);
  return (
    <StatusMessage message={description}>
      <InFeatureNotification type="error" message={{ description }} testID="gif-picker-send-error" />
    </StatusMessage>
  );
}

function CooldownCountdown({ endsAt }: { endsAt: number }) {
  const text = useIntl().formatMessage(messages.cooldown, {
    seconds: useTimeoutCountdown(endsAt).secondsRemaining,
  });
  // Said once, not every second.
  const [announcement] = useState(text);
  useAnnouncement(announcement);
  return text;
}

export const GifPickerCooldownBanner = ({ endsAt }: { endsAt: number }) => (
  <InFeatureNotification
    type="warning"
    message={{ description: <CooldownCountdown endsAt={endsAt} /> }}
    testID="gif-picker-cooldown"
  />
);
