import { defineMessages } from '#app/components/format';
import { CHAT_SERVER_NAME, formatLine, type ParsedIrcLine, parseLine } from '../wire';

/** The drop reason of a message that a user challenge stopped. */
export const CHALLENGE_ABORTED_DROP_REASON = 'challenge_aborted';

/** The drop reason of a message whose request failed. */
export const SEND_FAILED = 'msg_failed';

/** The drop reason of a message written while the chat is anonymous, because the viewer's login hasn't loaded. */
export const VIEWER_UNKNOWN = 'msg_viewer_unknown';

/** Why a message was not sent. The notice's line carries the English text, by which it is translated where it shows. */
export const notSentMessages = defineMessages({
  [CHALLENGE_ABORTED_DROP_REASON]: {
    id: 'NotSent.challengeAborted',
    defaultMessage: 'Your message was not sent because the check was not completed.',
  },
  [SEND_FAILED]: {
    id: 'NotSent.failed',
    defaultMessage: 'Your message could not be sent. Please try again.',
  },
  [VIEWER_UNKNOWN]: {
    id: 'NotSent.viewerUnknown',
    defaultMessage: 'Your message was not sent: your account is still loading. Please try again shortly.',
  },
  msg_banned: { id: 'NotSent.banned', defaultMessage: 'You are banned from this chat.' },
  msg_timedout: { id: 'NotSent.timedOut', defaultMessage: 'You may not chat here for a while.' },
  msg_subsonly: { id: 'NotSent.subsOnly', defaultMessage: 'Only subscribers may chat here at the moment.' },
  msg_followersonly: {
    id: 'NotSent.followersOnly',
    defaultMessage: 'Only followers may chat here at the moment.',
  },
  msg_emoteonly: { id: 'NotSent.emoteOnly', defaultMessage: 'Only emotes may be sent here at the moment.' },
  msg_slowmode: {
    id: 'NotSent.slowMode',
    defaultMessage: 'Slow mode is on. Please wait a little before you write again.',
  },
  msg_r9k: {
    id: 'NotSent.repeated',
    defaultMessage: 'Your message was not sent because it has been said before.',
  },
  // Also outside unique chat. Rewards with a message say the same, under the same id.
  msg_duplicate: {
    id: 'lW+GkG',
    defaultMessage: 'Your message was not sent because it is identical to the previous one you sent.',
  },
  other: { id: 'NotSent.other', defaultMessage: 'Your message was not sent.' },
});

const textOf = (noticeId: string) =>
  (Object.hasOwn(notSentMessages, noticeId)
    ? notSentMessages[noticeId as keyof typeof notSentMessages]
    : notSentMessages.other
  ).defaultMessage;

/** The notice that explains why the viewer's already echoed message was not delivered. */
export function notSentNotice(channel: string, reason: string): ParsedIrcLine | null {
  const noticeId = reason.toLowerCase();
  return parseLine(
    formatLine({
      tags: { 'msg-id': noticeId },
      prefix: CHAT_SERVER_NAME,
      command: 'NOTICE',
      params: [`#${channel}`],
      trailing: textOf(noticeId),
    }),
  );
}
