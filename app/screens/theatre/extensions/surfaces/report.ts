import { useOpenSheet } from '#app/components';
import { ReportWizard } from '#app/portal/report';
import { useChannel } from '#app/theatre-session';
import type { ExtensionInstallation } from '../installed';

/** Returns the function that opens the report wizard for one of the channel's extensions. */
export function useReportExtension() {
  const { id: channelId } = useChannel();
  const openSheet = useOpenSheet();
  return ({ extension }: ExtensionInstallation): void => {
    if (!channelId) return;
    openSheet(ReportWizard, extension.id, {
      contentType: 'EXTENSION_REPORT',
      contentID: extension.id,
      channelID: channelId,
      targetUserID: channelId,
      channelDisplayName: extension.name,
    });
  };
}
