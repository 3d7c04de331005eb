import { useCallback } from 'react';
import { type HostedSheetProps, useOpenSheet } from '#app/components';
import { ReportWizard, type ReportWizardProps } from '#app/portal/report';

/** What is reported, and its author. */
export type ChatReport = Omit<ReportWizardProps, keyof HostedSheetProps>;

/** Returns the function that opens the report of something in chat, above the screen. It stays the same. */
export function useOpenChatReport(): (report: ChatReport) => void {
  const openSheet = useOpenSheet();
  return useCallback(
    (report) =>
      openSheet(ReportWizard, `${report.contentType}/${report.contentID ?? report.targetUserID}`, report),
    [openSheet],
  );
}
