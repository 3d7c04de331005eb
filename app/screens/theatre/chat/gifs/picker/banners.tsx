import { useIntl } from 'react-intl';
import { InFeatureNotification, useTimeoutCountdown } from '#app/components';
import { messages } from '../messages';

export function LoadErrorBanner({ testID }: { testID: string }) {
  const { formatMessage } = useIntl();
  const message = {
    title: formatMessage(messages.unavailable),
    description: formatMessage(messages.tryLater),
  };
  return <InFeatureNotification type="error" message={message} testID={testID} />;
}

export function SendErrorBanner() {
  const description = useIntl().formatMessage(messages.sendFailed);
  return <InFeatureNotification type="error" message={{ description }} testID="gif-picker-send-error" />;
}

function CooldownCountdown({ endsAt }: { endsAt: number }) {
  return useIntl().formatMessage(messages.cooldown, {
    seconds: useTimeoutCountdown(endsAt).secondsRemaining,
  });
}

export const GifPickerCooldownBanner = ({ endsAt }: { endsAt: number }) => (
  <InFeatureNotification
    type="warning"
    message={{ description: <CooldownCountdown endsAt={endsAt} /> }}
    testID="gif-picker-cooldown"
  />
);
