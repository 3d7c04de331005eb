import { ClipFlow, readClipSubject } from '#web/features/clips';
import { PageColumn } from '#web/features/page-parts';
import { type PageProps, withPageTracking } from '#web/platform';

function ClipCreationPage({ location: { search } }: PageProps) {
  return (
    <PageColumn>
      <ClipFlow key={search} subject={readClipSubject(search)} />
    </PageColumn>
  );
}

export default withPageTracking('ClipCreationPage', {
  location: 'clip_creation',
  autoReportInteractive: true,
})(ClipCreationPage);
