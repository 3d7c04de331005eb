import { ModLogs } from '#web/features/moderation/logs';
import { ModerationTrackingPage, ModerationTrackingProvider } from '#web/features/moderation/tracking';
import { PageColumn } from '#web/features/page-parts';
import { type PageProps, withPageTracking } from '#web/platform';

function ModLogsPage({ location }: PageProps) {
  const query = new URLSearchParams(location.search);
  return (
    <ModerationTrackingProvider page={ModerationTrackingPage.Popout}>
      <PageColumn>
        <ModLogs channelLogin={query.get('channel') ?? ''} userLogin={query.get('user') ?? ''} />
      </PageColumn>
    </ModerationTrackingProvider>
  );
}

export default withPageTracking('ModLogsPage', { location: 'mod_logs', autoReportInteractive: true })(
  ModLogsPage,
);
