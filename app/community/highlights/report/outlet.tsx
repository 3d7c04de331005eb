import { useEffect } from 'react';
import { lazyComponent } from '#app/components';
import type { ReportedContent } from '#app/portal/report';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { createKeyedMap, useKeyedValue } from '../../kernel';

const ReportWizard = lazyComponent(async () => (await import('#app/portal/report')).ReportWizard);

type Content = Pick<ReportedContent, 'contentType' | 'contentID'>;

/** The content of each open report, by channel id. */
const reports = createKeyedMap<Content>();

/** Opens the report of a card's content in the `HighlightReportOutlet` of its channel. */
export const openHighlightReport = (channelId: string, content: Content): void =>
  reports.set(channelId, content);

/** The report wizard of the cards. It outlives them: a poll may end, or another card arrive, while the viewer writes. */
export function HighlightReportOutlet() {
  const { id: channelId = '', displayName } = useChannel();
  const report = useKeyedValue(reports, channelId);
  useEffect(() => () => reports.set(channelId, undefined), [channelId]);
  if (!report) return null;
  return (
    <ErrorBoundary name="HighlightReport" resetKeys={[report]}>
      <ReportWizard
        {...report}
        visible
        onClose={() => reports.set(channelId, undefined)}
        targetUserID={channelId}
        channelID={channelId}
        channelDisplayName={displayName}
      />
    </ErrorBoundary>
  );
}
