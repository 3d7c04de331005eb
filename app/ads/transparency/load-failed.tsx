/*
 * Tells the viewer that the transparency information didn't load and offers a button that calls
 * `onRetry`.
 */
import { useIntl } from 'react-intl';
import { PortalNotice } from '#app/portal/frame';
import { messages } from './messages';

export function DsaLoadFailed({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <PortalNotice
      text={formatMessage(messages.loadFailed)}
      action={{ label: formatMessage(messages.retry), onPress: onRetry }}
      testID="dsa-wizard-error"
    />
  );
}
