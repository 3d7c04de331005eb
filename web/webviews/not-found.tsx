import { useEffect } from 'react';
import { SourceIconSearchNoResults } from '#web/core-ui/icons';
import { PageColumn, PageMessage } from '#web/features/page-parts';
import { formatMessage, withPageTracking } from '#web/platform';

const OWNER = { _: 'NotFoundPage' };

function NotFound() {
  // Lifts the app's loading cover.
  useEffect(() => window.WebviewMethods?.reportWebviewReady?.(), []);
  return (
    <PageColumn>
      <PageMessage
        icon={SourceIconSearchNoResults}
        title={formatMessage("This page doesn't exist", OWNER)}
        text={formatMessage('Check the address, or update the app.', OWNER)}
      />
    </PageColumn>
  );
}

export const NotFoundPage = withPageTracking('NotFoundPage', { location: 'not_found' })(NotFound);
