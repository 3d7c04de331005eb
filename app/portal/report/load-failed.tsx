import { useIntl } from 'react-intl';
import { PortalNotice } from '../frame';
import { messages } from './messages';

export function ReportLoadFailed({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <PortalNotice
      text={formatMessage(messages.loadFailed)}
      action={{ label: formatMessage(messages.retry), onPress: onRetry }}
      testID="report-wizard-error"
    />
  );
}
