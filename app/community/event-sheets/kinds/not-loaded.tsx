import { useIntl } from 'react-intl';
import { CoreText, defineMessages, LoadingSpinner } from '#app/components';

const messages = defineMessages({
  failed: { id: 'EventSheet.failed', defaultMessage: "Couldn''t load the details. Please try again." },
});

/** Stands in for a body whose query hasn't delivered its event. */
export function NotLoaded({ isLoading }: { isLoading: boolean }) {
  const { formatMessage } = useIntl();
  return isLoading ? <LoadingSpinner /> : <CoreText color="alt">{formatMessage(messages.failed)}</CoreText>;
}
