import type { IntlShape } from 'react-intl';
import { defineMessages, formatDuration } from '#app/components';
import type { ChatModeTrayKind } from './select-tray';

export const restrictionTitles = defineMessages({
  subsOnly: { id: 'ChatRestriction.subsOnly', defaultMessage: 'Subscriber-Only Chat' },
  followerOnly: { id: 'ChatRestriction.followerOnly', defaultMessage: 'Follower-Only Chat' },
  emoteOnly: { id: 'ChatRestriction.emoteOnly', defaultMessage: 'Emote-Only Chat' },
  slowMode: { id: 'ChatRestriction.slowMode', defaultMessage: 'Slow Mode' },
  uniqueChat: { id: 'ChatRestriction.uniqueChat', defaultMessage: 'Unique Chat' },
  suspended: { id: 'ChatRestriction.suspended', defaultMessage: 'You are suspended from chatting' },
  unavailable: { id: 'ChatRestriction.unavailable', defaultMessage: 'Chat is currently unavailable' },
  emailBanned: { id: 'ChatRestriction.emailBanned', defaultMessage: 'Email address banned from {channel}' },
  phoneBanned: { id: 'ChatRestriction.phoneBanned', defaultMessage: 'Phone number banned from {channel}' },
  verifyPhone: { id: 'ChatRestriction.verifyPhone', defaultMessage: 'Verified Phone Required' },
  verifyEmail: { id: 'ChatRestriction.verifyEmail', defaultMessage: 'Verified Email Required' },
});

const messages = defineMessages({
  withDuration: { id: 'ChatModeTray.withDuration', defaultMessage: '{mode} · {duration}' },
  verifyPhone: {
    id: 'ChatModeTray.verifyPhone',
    defaultMessage: '{channel} lets only viewers with a verified phone number chat.',
  },
  verifyPhoneAction: { id: 'ChatModeTray.verifyPhoneAction', defaultMessage: 'Verify Phone Number' },
  verifyEmail: {
    id: 'ChatModeTray.verifyEmail',
    defaultMessage: '{channel} lets only viewers with a verified email address chat.',
  },
  verifyEmailAction: { id: 'ChatModeTray.verifyEmailAction', defaultMessage: 'Verify Email Address' },
});

export interface TrayCopyContext {
  channelDisplayName: string;
  slowModeSeconds: number;
  followerOnlyMinutes: number | null;
}

export interface TrayCopy {
  title: string;
  body?: string;
  cta?: { label: string };
  error?: boolean;
}

export function chatModeTrayCopy(
  intl: IntlShape,
  kind: ChatModeTrayKind,
  context: TrayCopyContext,
): TrayCopy {
  const { formatMessage } = intl;
  const channel = context.channelDisplayName;
  const title = formatMessage(restrictionTitles[kind], { channel });
  const withDuration = (seconds: number) =>
    seconds > 0
      ? formatMessage(messages.withDuration, { mode: title, duration: formatDuration(intl, seconds) })
      : title;
  switch (kind) {
    case 'slowMode':
      return { title: withDuration(context.slowModeSeconds) };
    case 'followerOnly':
      return { title: withDuration((context.followerOnlyMinutes ?? 0) * 60) };
    case 'verifyPhone':
    case 'verifyEmail':
      return {
        title,
        body: formatMessage(messages[kind], { channel }),
        cta: { label: formatMessage(messages[`${kind}Action`]) },
      };
    case 'suspended':
    case 'unavailable':
    case 'emailBanned':
    case 'phoneBanned':
      return { title, error: true };
    default:
      return { title };
  }
}
