import { ReportWizard } from '#app/portal/report';
import { useChannel } from '#app/theatre-session';
import type { ExtensionInstallation } from '../installed';

interface ExtensionReportWizardProps {
  installation: ExtensionInstallation;
  onClose(): void;
}

/** The wizard for reporting one of the channel's extensions. It stays open until it unmounts. */
export function ExtensionReportWizard({ installation: { extension }, onClose }: ExtensionReportWizardProps) {
  const { id: channelId } = useChannel();
  if (!channelId) return null;
  return (
    <ReportWizard
      visible
      onClose={onClose}
      contentType="EXTENSION_REPORT"
      contentID={extension.id}
      channelID={channelId}
      targetUserID={channelId}
      channelDisplayName={extension.name}
    />
  );
}
