import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';

export interface ReportedMessage {
  authorLogin: string;
  channelID: string;
  messageID?: string;
}

/** Opens the service's page that takes complaints about somebody in a chat. */
export function openReportPage({ authorLogin, channelID, messageID }: ReportedMessage, title: string): void {
  const query = [
    ['channel-login', authorLogin],
    ['contentType', messageID ? 'CHAT_REPORT' : 'USER_REPORT'],
    ...(messageID ? [['contentId', messageID]] : []),
    ['channel-id', channelID],
  ]
    .map(([key, value = '']) => `${key}=${encodeURIComponent(value)}`)
    .join('&');
  openLegalLink(`${endpoints().site}/wv/report?${query}`, title);
}
