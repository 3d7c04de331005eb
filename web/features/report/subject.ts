/** What is being reported. The page's address names the target by login, a dialog by id. */
export interface ReportSubject {
  targetLogin?: string;
  targetID?: string;
  content: string;
  contentID?: string;
  channelID?: string;
  mediaTimestamp?: string;
  trackingContext?: string;
}

/** What the opener of a report dialog knows. */
export interface ReportContext {
  targetUserID: string;
  contentType?: string;
  contentID?: string;
  channelID?: string;
  isLivestreaming?: boolean;
  trackingContext?: string;
}

export function subjectOfContext(context: ReportContext): ReportSubject {
  const { targetUserID, contentType = 'USER_REPORT', contentID, channelID, trackingContext } = context;
  return { targetID: targetUserID, content: contentType, contentID, channelID, trackingContext };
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
