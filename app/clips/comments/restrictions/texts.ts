/*
 * Turns a comment eligibility into the words for the input, the banner and the dialog. One table
 * maps each kind of refusal to its messages, and the exported functions look up a hint, title or
 * body there. A kind without an entry counts as no refusal: the input keeps its usual hint, and
 * title and body are undefined.
 */
import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import { type CommentEligibility, followDurationParts } from '../model';

/**
 * The doubled apostrophe is ICU escaping and shows as one. The keys `week`, `day`, `hour` and
 * `minute` must equal the units of `followDurationParts`, since they are looked up by that name.
 */
const messages = defineMessages({
  logIn: { id: 'xSB93t', defaultMessage: 'Log in to comment' },
  add: { id: 'BW5wfk', defaultMessage: 'Add a comment' },
  bannedHint: { id: 'iyBWPm', defaultMessage: "You''ve been banned from comments" },
  followHint: { id: 'R2W+UX', defaultMessage: 'Follow to comment' },
  followLongerHint: { id: 'SvNBfn', defaultMessage: 'Follow longer to comment' },
  subscribeHint: { id: 'VZ+LQK', defaultMessage: 'Subscribe to comment' },
  emailHint: { id: 'kOmUrY', defaultMessage: 'Verify email to comment' },
  phoneHint: { id: 'swcI5I', defaultMessage: 'Verify phone to comment' },
  followTitle: { id: '6ftLvK', defaultMessage: 'Followers-Only Comments' },
  subscribeTitle: { id: '7oGUV1', defaultMessage: 'Subscriber-Only Comments' },
  emailTitle: { id: 'vrJgyS', defaultMessage: 'Email Verified Comments' },
  phoneTitle: { id: 'iBy5X8', defaultMessage: 'Phone Verified Comments' },
  followBody: {
    id: '83rKpy',
    defaultMessage: 'You need to be a follower of {channelName} to comment.',
  },
  followLongerBody: {
    id: 'Fw/mKD',
    defaultMessage: 'You need to be a follower for {required} to comment, and you have {remaining} left.',
  },
  subscribeBody: {
    id: 'oP3WVP',
    defaultMessage: 'You need to be a subscriber of {channelName} to comment.',
  },
  emailBody: {
    id: 'X9owPc',
    defaultMessage: 'You need to verify your email address to comment.',
  },
  phoneBody: {
    id: '+VFzhJ',
    defaultMessage: 'You need to verify your phone number to comment.',
  },
  week: { id: 'lPz083', defaultMessage: '{count, plural, one {# week} other {# weeks}}' },
  day: { id: 'yTj1c+', defaultMessage: '{count, plural, one {# day} other {# days}}' },
  hour: { id: 'AiQah7', defaultMessage: '{count, plural, one {# hour} other {# hours}}' },
  minute: { id: '15Fc6B', defaultMessage: '{count, plural, one {# minute} other {# minutes}}' },
});

/**
 * Title and body are optional because a ban has only a hint.
 */
interface RefusalTexts {
  hint: MessageDescriptor;
  title?: MessageDescriptor;
  body?: MessageDescriptor;
}

/**
 * Partial on purpose: `loading`, `allowed`, `comments-disabled` and `unknown` have no entry. A new
 * kind compiles without one too, and then reads as if commenting were open.
 */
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

/**
 * Picks by priority: the login hint, then the refusal, then the name of the person replied to,
 * then the general invitation.
 */
export function commentInputHint(
  intl: IntlShape,
  { kind }: CommentEligibility,
  { isLoggedIn, replyTargetDisplayName }: { isLoggedIn: boolean; replyTargetDisplayName?: string },
): string {
  // A logged-out viewer is told to log in whatever the kind, even if a rule would apply
  // afterwards.
  const refusal = isLoggedIn ? TEXTS[kind]?.hint : messages.logIn;
  if (refusal) return intl.formatMessage(refusal);
  // An empty name counts as none, so the input never shows a bare `@`.
  return replyTargetDisplayName ? `@${replyTargetDisplayName}` : intl.formatMessage(messages.add);
}

/**
 * Names a single unit, rounded down: 90 minutes read "1 hour" and 10,079 read "6 days". Nothing
 * left reads "0 minutes".
 */
function followDurationLabel(intl: IntlShape, minutes: number): string {
  const { unit, count } = followDurationParts(minutes);
  return intl.formatMessage(messages[unit], { count });
}

/**
 * Undefined for a ban as well, which has an entry but no title.
 */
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
  // Bodies that don't mention the channel ignore the extra value. The check also narrows the type,
  // so that `requiredMinutes` can be read below.
  if (eligibility.kind !== 'follow-duration-required') return intl.formatMessage(body, { channelName });
  // Each duration picks its own unit: with 10,080 minutes required and 1,500 remaining, the text
  // says "1 week" and "1 day".
  return intl.formatMessage(body, {
    required: followDurationLabel(intl, eligibility.requiredMinutes),
    remaining: followDurationLabel(intl, remainingMinutes),
  });
}
