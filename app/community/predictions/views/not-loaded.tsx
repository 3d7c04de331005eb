import { useIntl } from 'react-intl';
import { defineMessages, LoadFailure, LoadingSpinner } from '#app/components';

const messages = defineMessages({
  failed: { id: 'EventSheet.failed', defaultMessage: "The details didn't load" },
});

export interface NotLoadedProps {
  isLoading: boolean;
  onRetry(): void;
}

/** Stands in for what a query hasn't delivered yet: a whole sheet, or its controls. */
export function NotLoaded({ isLoading, onRetry }: NotLoadedProps) {
  const { formatMessage } = useIntl();
  return isLoading ? (
    <LoadingSpinner />
  ) : (
    <LoadFailure text={formatMessage(messages.failed)} onRetry={onRetry} testID="event-sheet-failed" />
  );
}
