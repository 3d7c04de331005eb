import { useIntl } from 'react-intl';
import { PageLoadFailure } from '#app/components';
import { messages } from './messages';

export function ReportLoadFailed({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <PageLoadFailure
      text={formatMessage(messages.loadFailed)}
      onRetry={onRetry}
      testID="report-wizard-error"
    />
  );
}
