/** What is being reported, as the page's address names it. */
export interface ReportSubject {
  targetLogin: string;
  content: string;
  contentID?: string;
  channelID?: string;
  mediaTimestamp?: string;
  trackingContext?: string;
}

export function parseReportSubject(search: string): ReportSubject {
  const query = new URLSearchParams(search);
  const read = (key: string) => query.get(key) || undefined;
  return {
    targetLogin: read('channel-login') ?? '',
    content: read('contentType') ?? 'USER_REPORT',
    contentID: read('contentId'),
    channelID: read('channel-id'),
    mediaTimestamp: read('media-timestamp'),
    trackingContext: read('tracking-context'),
  };
}
