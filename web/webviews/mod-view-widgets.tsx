import { ModViewWidgets } from '#web/features/moderation/widgets';
import { PageColumn } from '#web/features/page-parts';
import { withPageTracking } from '#web/platform';

function ModViewWidgetsPage() {
  return (
    <PageColumn>
      <ModViewWidgets />
    </PageColumn>
  );
}

export default withPageTracking('ModViewWidgetsPage', {
  location: 'mod_view_widgets',
  autoReportInteractive: true,
})(ModViewWidgetsPage);
