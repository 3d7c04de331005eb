import { AdTransparency } from '#web/features/ads';
import { PageColumn } from '#web/features/page-parts';
import { type PageProps, withPageTracking } from '#web/platform';

function AdTransparencyPage({ location: { hash } }: PageProps) {
  return (
    <PageColumn>
      <AdTransparency hash={hash} />
    </PageColumn>
  );
}

export default withPageTracking('AdTransparencyPage', {
  location: 'ad_transparency',
  autoReportInteractive: true,
})(AdTransparencyPage);
