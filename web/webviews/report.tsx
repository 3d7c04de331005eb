import { PageColumn } from '#web/features/page-parts';
import { parseReportSubject, ReportFlow } from '#web/features/report';
import { type PageProps, withPageTracking } from '#web/platform';

function ReportPage({ location }: PageProps) {
  return (
    <PageColumn>
      <ReportFlow subject={parseReportSubject(location.search)} />
    </PageColumn>
  );
}

export default withPageTracking('ReportPage', {
  location: 'report_wizard',
  autoReportInteractive: true,
  pageviewProperties: ({ location }) => ({ content_type: parseReportSubject(location.search).content }),
})(ReportPage);
