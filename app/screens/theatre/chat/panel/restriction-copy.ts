import type { IntlShape } from 'react-intl';
import { defineMessages, formatDuration } from '#app/components';
import type { ChatRestriction, FollowSecondsRemaining, RoomModeRestrictions } from '../restrictions';

const titles = defineMessages({
  ban: { id: 'ChatRestriction.ban', defaultMessage: "You've been banned from Chat" },
  timeout: { id: 'ChatRestriction.timeout', defaultMessage: 'Timed Out' },
  warning: { id: 'ChatRestriction.warning', defaultMessage: 'Warning received' },
  subsOnly: { id: 'ChatRestriction.subsOnly', defaultMessage: 'Subscriber-Only Chat' },
  followerOnly: { id: 'ChatRestriction.followerOnly', defaultMessage: 'Follower-Only Chat' },
  emoteOnly: { id: 'ChatRestriction.emoteOnly', defaultMessage: 'Emote-Only Chat' },
  slowMode: { id: 'ChatRestriction.slowMode', defaultMessage: 'Slow Mode' },
  r9k: { id: 'ChatRestriction.r9k', defaultMessage: 'Unique Chat' },
  suspended: { id: 'ChatRestriction.suspended', defaultMessage: 'You are suspended from chatting' },
  unavailable: { id: 'ChatRestriction.unavailable', defaultMessage: 'Chat is currently unavailable' },
  emailBanned: { id: 'ChatRestriction.emailBanned', defaultMessage: 'Email address banned from {channel}' },
  phoneBanned: { id: 'ChatRestriction.phoneBanned', defaultMessage: 'Phone number banned from {channel}' },
  phone: { id: 'ChatRestriction.phone', defaultMessage: 'Verified phone number required' },
  email: { id: 'ChatRestriction.email', defaultMessage: 'Verified email address required' },
});

const texts = defineMessages({
  ban: {
    id: 'ChatRestriction.banText',
    defaultMessage: "You can still watch {channel}, but you can't take part in chat.",
  },
  timeout: {
    id: 'ChatRestriction.timeoutText',
    defaultMessage: 'A moderator has put you on a break. You can chat again in {remaining}.',
  },
  warning: {
    id: 'ChatRestriction.warningText',
    defaultMessage: 'A moderator of {channel} asks you to keep to the rules before you chat on.',
  },
  subsOnly: {
    id: 'ChatRestriction.subsOnlyText',
    defaultMessage: 'You need to be a subscriber of {channel} to chat.',
  },
  follow: {
    id: 'ChatRestriction.followText',
    defaultMessage: 'You need to be a follower of {channel} to chat.',
  },
  followLonger: {
    id: 'ChatRestriction.followLongerText',
    defaultMessage:
      'You need to be a follower of {channel} for {duration} to chat. You can chat in {remaining}.',
  },
  emoteOnly: {
    id: 'ChatRestriction.emoteOnlyText',
    defaultMessage: 'This chat is in emote only mode. Type a colon to find your emotes.',
  },
  slowMode: {
    id: 'ChatRestriction.slowModeText',
    defaultMessage: 'This chat is in slow mode. Users may send messages every {duration}.',
  },
  r9k: {
    id: 'ChatRestriction.r9kText',
    defaultMessage:
      'This chat is in unique-chat mode. Messages that are identical to recently-sent ones are not allowed.',
  },
  suspended: {
    id: 'ChatRestriction.suspendedText',
    defaultMessage:
      'Some features related to chatting will be temporarily unavailable. View your violation for details and appeal options.',
  },
  unavailable: {
    id: 'ChatRestriction.unavailableText',
    defaultMessage: 'Chat is currently unavailable on this channel.',
  },
  emailBanned: {
    id: 'ChatRestriction.emailBannedText',
    defaultMessage:
      "You cannot chat because an account sharing your verified email address is currently banned in {channel}''s channel.",
  },
  phoneBanned: {
    id: 'ChatRestriction.phoneBannedText',
    defaultMessage:
      "You cannot chat because an account sharing your verified phone number is currently banned in {channel}''s channel.",
  },
  phone: {
    id: 'ChatRestriction.phoneText',
    defaultMessage: '{channel} lets only viewers with a verified phone number chat.',
  },
  email: {
    id: 'ChatRestriction.emailText',
    defaultMessage: '{channel} lets only viewers with a verified email address chat.',
  },
});

/** The action that lifts a restriction. */
export type RestrictionStep = 'follow' | 'subscribe' | 'acknowledge' | 'openSecuritySettings';

export interface RestrictionCopy {
  title: string;
  message: string;
  step?: RestrictionStep;
  /** What a moderator has written. */
  reason?: string | null;
  rules?: readonly string[];
}

const ACCOUNT_TOPICS = {
  USER_HAS_CHAT_CONSEQUENCE: 'suspended',
  CHANNEL_HAS_CONSEQUENCE: 'unavailable',
  EMAIL_ALIAS_BANNED_FROM_CHANNEL: 'emailBanned',
  PHONE_NUMBER_ALIAS_BANNED_FROM_CHANNEL: 'phoneBanned',
  REQUIRE_VERIFIED_PHONE_NUMBER: 'phone',
  VERIFIED_PHONE_NUMBER_ONLY: 'phone',
  VERIFIED_EMAIL_ONLY: 'email',
  VERIFIED_ONLY: 'email',
} as const;

export interface RestrictionFacts {
  channelName: string;
  restrictions: RoomModeRestrictions;
  followSecondsRemaining: FollowSecondsRemaining;
  /** The time left of a timeout. */
  secondsRemaining: number;
}

/** Says what keeps the viewer from chatting, and what they can do about it. */
export function restrictionCopy(
  intl: IntlShape,
  restriction: ChatRestriction,
  { channelName, restrictions, followSecondsRemaining, secondsRemaining }: RestrictionFacts,
): RestrictionCopy {
  const write = (topic: keyof typeof titles, text: keyof typeof texts, values: object = {}) => {
    const all = { channel: channelName, ...values };
    return { title: intl.formatMessage(titles[topic], all), message: intl.formatMessage(texts[text], all) };
  };
  if (restriction.kind === 'strike') {
    const { type, reason, chatRulesCited: rules, channelName: channel = channelName } = restriction.strike;
    const remaining = formatDuration(intl, secondsRemaining);
    const step = type === 'warning' ? 'acknowledge' : undefined;
    return { ...write(type, type, { channel, remaining }), reason, rules, step };
  }
  if (restriction.kind === 'account') {
    const topic = ACCOUNT_TOPICS[restriction.reason];
    const isVerifiable = topic === 'phone' || topic === 'email';
    return { ...write(topic, topic), step: isVerifiable ? 'openSecuritySettings' : undefined };
  }
  switch (restriction.reason) {
    case 'subsOnly':
      return { ...write('subsOnly', 'subsOnly'), step: 'subscribe' };
    case 'followerOnly': {
      const seconds = (restrictions.followerOnlyMinutes ?? 0) * 60;
      if (followSecondsRemaining === null || seconds === 0) {
        return { ...write('followerOnly', 'follow'), step: 'follow' };
      }
      return write('followerOnly', 'followLonger', {
        duration: formatDuration(intl, seconds),
        remaining: formatDuration(intl, followSecondsRemaining),
      });
    }
    case 'slowMode':
      return write('slowMode', 'slowMode', { duration: formatDuration(intl, restrictions.slowModeSeconds) });
    default:
      return write(restriction.reason, restriction.reason);
  }
}
