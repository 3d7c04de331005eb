import { createDraftStore, endpoints } from '#app/platform';
import { buildBridgeMethodsJS, buildQueryPairs, makeMessageParser } from '../bridge';

export const REPORT_WEBVIEW_URL = `${endpoints().site}/wv/report`;

/** What a report is about. */
export interface ReportedContent {
  /** The kind of content, such as "USER_REPORT", "CHAT_REPORT" or "POLL_REPORT". */
  contentType: string;
  contentID?: string;
  channelID?: string;
  /** The position in a video, as a clock text with hours. */
  mediaTimestamp?: string;
  trackingContext?: string;
}

export function buildReportUrl(report: ReportedContent & { targetLogin: string; theme?: string }): string {
  // The page reads the keys in exactly these two styles.
  const query = buildQueryPairs(
    [
      ['channel-login', report.targetLogin],
      ['contentType', report.contentType],
    ],
    [
      ['contentId', report.contentID],
      ['channel-id', report.channelID],
      ['media-timestamp', report.mediaTimestamp],
      ['tracking-context', report.trackingContext],
    ],
  );
  return `${REPORT_WEBVIEW_URL}?${query}${report.theme ? `#theme=${report.theme}` : ''}`;
}

/** What the viewer has chosen and written on the page. */
export interface ReportDraft {
  reasonID: string;
  description: string;
}

/** Reports that aren't sent yet. The page goes with its window, which a link of the host closes. */
export const useReportDrafts = createDraftStore<ReportDraft | null>(null);

export type ReportOutcome =
  { kind: 'submitted' } | { kind: 'load-failed' } | { kind: 'draft'; draft: ReportDraft | null };

export const REPORT_BRIDGE_METHODS_JS = buildBridgeMethodsJS({
  ReportWizardWebviewMethods: {
    onSubmit: ['submit-report'],
    onDraftChange: ['report-draft', 'reasonID', 'description'],
  },
});

export const parseReportMessage = makeMessageParser<ReportOutcome>({
  'submit-report': () => ({ kind: 'outcome', outcome: { kind: 'submitted' } }),
  'report-draft'({ reasonID, description }) {
    if (typeof reasonID !== 'string' || typeof description !== 'string') return null;
    const draft = reasonID || description ? { reasonID, description } : null;
    return { kind: 'outcome', outcome: { kind: 'draft', draft } };
  },
});
