import { ModerationSettings } from '#web/features/moderation/settings';
import { PageColumn } from '#web/features/page-parts';
import { withPageTracking } from '#web/platform';

function ModerationSettingsPage() {
  return (
    <PageColumn>
      <ModerationSettings />
    </PageColumn>
  );
}

export default withPageTracking('ModerationSettingsPage', {
  location: 'moderation_settings',
  autoReportInteractive: true,
})(ModerationSettingsPage);
