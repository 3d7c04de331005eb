import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import { type CommentEligibility, followDurationParts } from '../model';

const messages = defineMessages({
  logIn: { id: 'ClipComments.logInHint', defaultMessage: 'Log in to comment' },
  add: { id: 'ClipComments.addHint', defaultMessage: 'Add a comment' },
  bannedHint: { id: 'ClipComments.bannedHint', defaultMessage: "You''ve been banned from comments" },
  followHint: { id: 'ClipComments.followHint', defaultMessage: 'Follow to comment' },
  followLongerHint: { id: 'ClipComments.followLongerHint', defaultMessage: 'Follow longer to comment' },
  subscribeHint: { id: 'ClipComments.subscribeHint', defaultMessage: 'Subscribe to comment' },
  emailHint: { id: 'ClipComments.emailHint', defaultMessage: 'Verify email to comment' },
  phoneHint: { id: 'ClipComments.phoneHint', defaultMessage: 'Verify phone to comment' },
  followTitle: { id: 'ClipComments.followTitle', defaultMessage: 'Followers-Only Comments' },
  subscribeTitle: { id: 'ClipComments.subscribeTitle', defaultMessage: 'Subscriber-Only Comments' },
  emailTitle: { id: 'ClipComments.emailTitle', defaultMessage: 'Email Verified Comments' },
  phoneTitle: { id: 'ClipComments.phoneTitle', defaultMessage: 'Phone Verified Comments' },
  followBody: {
    id: 'ClipComments.followBody',
    defaultMessage: 'You need to be a follower of {channelName} to comment.',
  },
  followLongerBody: {
    id: 'ClipComments.followLongerBody',
    defaultMessage: 'You need to be a follower for {required} to comment, and you have {remaining} left.',
  },
  subscribeBody: {
    id: 'ClipComments.subscribeBody',
    defaultMessage: 'You need to be a subscriber of {channelName} to comment.',
  },
  emailBody: {
    id: 'ClipComments.emailBody',
    defaultMessage: 'You need to verify your email address to comment.',
  },
  phoneBody: {
    id: 'ClipComments.phoneBody',
    defaultMessage: 'You need to verify your phone number to comment.',
  },
  week: { id: 'ClipComments.weeks', defaultMessage: '{count, plural, one {# week} other {# weeks}}' },
  day: { id: 'ClipComments.days', defaultMessage: '{count, plural, one {# day} other {# days}}' },
  hour: { id: 'ClipComments.hours', defaultMessage: '{count, plural, one {# hour} other {# hours}}' },
  minute: { id: 'ClipComments.minutes', defaultMessage: '{count, plural, one {# minute} other {# minutes}}' },
});

interface RefusalTexts {
  hint: MessageDescriptor;
  title?: MessageDescriptor;
  body?: MessageDescriptor;
}

const TEXTS: Partial<Record<CommentEligibility['kind'], RefusalTexts>> = {
  banned: { hint: messages.bannedHint },
  'follow-required': { hint: messages.followHint, title: messages.followTitle, body: messages.followBody },
  'follow-duration-required': {
    hint: messages.followLongerHint,
    title: messages.followTitle,
    body: messages.followLongerBody,
  },
  'subscriber-required': {
    hint: messages.subscribeHint,
    title: messages.subscribeTitle,
    body: messages.subscribeBody,
  },
  'email-verification-required': {
    hint: messages.emailHint,
    title: messages.emailTitle,
    body: messages.emailBody,
  },
  'phone-verification-required': {
    hint: messages.phoneHint,
    title: messages.phoneTitle,
    body: messages.phoneBody,
  },
};

export function commentInputHint(
  intl: IntlShape,
  { kind }: CommentEligibility,
  { isLoggedIn, replyTargetDisplayName }: { isLoggedIn: boolean; replyTargetDisplayName?: string },
): string {
  const refusal = isLoggedIn ? TEXTS[kind]?.hint : messages.logIn;
  if (refusal) return intl.formatMessage(refusal);
  return replyTargetDisplayName ? `@${replyTargetDisplayName}` : intl.formatMessage(messages.add);
}

function followDurationLabel(intl: IntlShape, minutes: number): string {
  const { unit, count } = followDurationParts(minutes);
  return intl.formatMessage(messages[unit], { count });
}

export function restrictionTitle(intl: IntlShape, { kind }: CommentEligibility): string | undefined {
  const title = TEXTS[kind]?.title;
  return title && intl.formatMessage(title);
}

export function restrictionDescription(
  intl: IntlShape,
  eligibility: CommentEligibility,
  { channelName, remainingMinutes }: { channelName: string; remainingMinutes: number },
): string | undefined {
  const body = TEXTS[eligibility.kind]?.body;
  if (!body) return undefined;
  if (eligibility.kind !== 'follow-duration-required') return intl.formatMessage(body, { channelName });
  return intl.formatMessage(body, {
    required: followDurationLabel(intl, eligibility.requiredMinutes),
    remaining: followDurationLabel(intl, remainingMinutes),
  });
}
