import { CHAT_SERVER_NAME, formatLine, type ParsedIrcLine, parseLine } from '../wire';

/** The drop reason of a message that a user challenge stopped. */
export const CHALLENGE_ABORTED_DROP_REASON = 'challenge_aborted';

/** The drop reason of a message whose request failed. */
export const SEND_FAILED = 'msg_failed';

/** The drop reason of a message written while the chat is anonymous, because the viewer's login hasn't loaded. */
export const VIEWER_UNKNOWN = 'msg_viewer_unknown';

/** The notices' texts, by notice id: the drop reason in lower case. */
const TEXTS = new Map([
  [CHALLENGE_ABORTED_DROP_REASON, 'Your message was not sent because the check was not completed.'],
  [SEND_FAILED, 'Your message could not be sent. Please try again.'],
  [VIEWER_UNKNOWN, 'Your message was not sent: your account is still loading. Please try again shortly.'],
  ['msg_banned', 'You are banned from this chat.'],
  ['msg_timedout', 'You may not chat here for a while.'],
  ['msg_subsonly', 'Only subscribers may chat here at the moment.'],
  ['msg_followersonly', 'Only followers may chat here at the moment.'],
  ['msg_emoteonly', 'Only emotes may be sent here at the moment.'],
  ['msg_slowmode', 'Slow mode is on. Please wait a little before you write again.'],
  ['msg_r9k', 'Your message was not sent because it has been said before.'],
]);

/** The notice that explains why the viewer's already echoed message was not delivered. */
export function notSentNotice(channel: string, reason: string): ParsedIrcLine | null {
  const noticeId = reason.toLowerCase();
  return parseLine(
    formatLine({
      tags: { 'msg-id': noticeId },
      prefix: CHAT_SERVER_NAME,
      command: 'NOTICE',
      params: [`#${channel}`],
      trailing: TEXTS.get(noticeId) ?? 'Your message was not sent.',
    }),
  );
}
