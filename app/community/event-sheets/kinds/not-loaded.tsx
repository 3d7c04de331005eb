import { useIntl } from 'react-intl';
import { defineMessages, LoadFailure, LoadingSpinner } from '#app/components';

const messages = defineMessages({
  failed: { id: 'EventSheet.failed', defaultMessage: "The details didn't load" },
});

/** Stands in for a body whose query hasn't delivered its event. */
export function NotLoaded({ isLoading, onRetry }: { isLoading: boolean; onRetry(): void }) {
  const { formatMessage } = useIntl();
  return isLoading ? (
    <LoadingSpinner />
  ) : (
    <LoadFailure text={formatMessage(messages.failed)} onRetry={onRetry} testID="event-sheet-failed" />
  );
}
