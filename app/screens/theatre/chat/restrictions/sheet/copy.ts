/*
 * Turns a chat restriction into the title, message and button of the sheet that explains it.
 * Account reasons are first mapped to a tray kind, which picks the texts and either a link or a
 * verification. Room modes use their reason directly and offer following, subscribing or a plain
 * close. Both results carry a `kind`, by which the sheet's content tells them apart, and a strike
 * yields no copy.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages, formatDuration } from '#app/components';
import { endpoints } from '#app/platform';
import { type VerifyKind, verifyKindForReason } from '#app/portal/phone';
import type { AccountRestrictionReason } from '../account-reasons';
import type { ChatRestriction } from '../gate';
import type { FollowSecondsRemaining, RoomModeReason, RoomModeRestrictions } from '../room-modes';
import { trayKindForReason } from '../select-tray';
import { chatModeTrayCopy, restrictionTitles } from '../tray-copy';

export const APPEALS_PORTAL_URL = `${endpoints().appeals}/`;
export const ACCOUNT_RECOVERY_URL = `${endpoints().mainSite}/user/account-recovery`;
export const SETTINGS_SECURITY_URL = `${endpoints().site}/settings/security`;

export const buttonLabels = defineMessages({
  gotit: { id: 'ChatRestriction.gotIt', defaultMessage: 'Got It' },
  follow: { id: 'ChatRestriction.follow', defaultMessage: 'Follow' },
  subscribe: { id: 'ChatRestriction.subscribe', defaultMessage: 'Subscribe' },
  viewViolation: { id: 'ChatRestriction.viewViolation', defaultMessage: 'View Violation' },
  linkedAccounts: { id: 'ChatRestriction.linkedAccounts', defaultMessage: 'See Linked Accounts' },
  report: { id: 'ChatRestriction.report', defaultMessage: 'Report' },
  close: { id: 'ChatRestriction.close', defaultMessage: 'Close' },
});

/**
 * In ICU message syntax a doubled apostrophe prints as one. The two ban texts take {channelName}
 * while the room mode texts take {channel}, so each caller has to pass the matching name.
 */
const messages = defineMessages({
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
      "You cannot chat because an account sharing your verified email address is currently banned in {channelName}''s channel.",
  },
  phoneBanned: {
    id: 'ChatRestriction.phoneBannedText',
    defaultMessage:
      "You cannot chat because an account sharing your verified phone number is currently banned in {channelName}''s channel.",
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
    defaultMessage:
      'This chat is in emote only mode. Find your available emotes using the smiley icon by the chat input area.',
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
  seconds: {
    id: 'ChatRestriction.seconds',
    defaultMessage: '{seconds, plural, one {# second} other {# seconds}}',
  },
  minutes: {
    id: 'ChatRestriction.minutes',
    defaultMessage: '{minutes, plural, one {# minute} other {# minutes}}',
  },
});

interface AccountCopy {
  title: string;
  message: string;
  ctaLabel: string;
  /**
   * Set for a suspension and for the two shared-account bans. `link` and `verify` are never both
   * set, and both are null for "unavailable".
   */
  link: string | null;
  verify: VerifyKind | null;
}

interface RoomModeCopy {
  title: string;
  message: string;
  /**
   * Names the step the button offers, and is also the key of its label in `buttonLabels`.
   */
  action: 'subscribe' | 'follow' | 'gotit';
}

export type SheetCopy = ({ kind: 'account' } & AccountCopy) | ({ kind: 'roomMode' } & RoomModeCopy);

/**
 * The keys are the tray kinds that need no verification. They must also exist in `messages`, since
 * the same kind looks up the text there.
 */
const ACCOUNT_ACTIONS = {
  suspended: { label: buttonLabels.viewViolation, link: APPEALS_PORTAL_URL },
  unavailable: { label: buttonLabels.gotit, link: null },
  emailBanned: { label: buttonLabels.linkedAccounts, link: ACCOUNT_RECOVERY_URL },
  phoneBanned: { label: buttonLabels.linkedAccounts, link: ACCOUNT_RECOVERY_URL },
};

export function accountRestrictionSheetCopy(
  intl: IntlShape,
  reason: AccountRestrictionReason,
  channelName: string,
): AccountCopy {
  const kind = trayKindForReason(reason);
  const context = { channelDisplayName: channelName, slowModeSeconds: 0, followerOnlyMinutes: null };
  const { title, body = '', cta } = chatModeTrayCopy(intl, kind, context);
  // The verification kinds take their message and label from the tray's copy. Returning here also
  // narrows `kind` to the keys of `ACCOUNT_ACTIONS`, which the lookup below relies on.
  if (kind === 'verifyPhone' || kind === 'verifyEmail') {
    return {
      title,
      message: body,
      ctaLabel: cta?.label ?? '',
      link: null,
      verify: verifyKindForReason(reason),
    };
  }
  const { label, link } = ACCOUNT_ACTIONS[kind];
  const message = intl.formatMessage(messages[kind], { channelName });
  return { title, message, ctaLabel: intl.formatMessage(label), link, verify: null };
}

/**
 * Below a minute the seconds are exact; from there on they are rounded to whole minutes. 59 gives
 * "59 seconds", 60 gives "1 minute", 89 still gives "1 minute" and 90 gives "2 minutes".
 */
const formatSlowMode = ({ formatMessage }: IntlShape, seconds: number): string =>
  seconds < 60
    ? formatMessage(messages.seconds, { seconds })
    : formatMessage(messages.minutes, { minutes: Math.round(seconds / 60) });

export function restrictionSheetCopy(
  intl: IntlShape,
  { followerOnlyMinutes, slowModeSeconds }: RoomModeRestrictions,
  channel: string,
  reason: RoomModeReason,
  followSecondsRemaining: FollowSecondsRemaining,
): RoomModeCopy {
  // The title follows `reason` while the message follows `text`, because "followerOnly" has one
  // title but two messages. The titles know "r9k" as "uniqueChat", hence the mapping.
  const copy = (text: keyof typeof messages, action: RoomModeCopy['action'], values?: object) => ({
    title: intl.formatMessage(restrictionTitles[reason === 'r9k' ? 'uniqueChat' : reason]),
    message: intl.formatMessage(messages[text], { channel, ...values }),
    action,
  });
  switch (reason) {
    case 'subsOnly':
      return copy('subsOnly', 'subscribe');
    case 'followerOnly':
      // Without a running wait or a minimum follow time, following is the step that helps. A
      // remaining time of 0 is not null, so it doesn't take this branch when a minimum is set.
      if (followSecondsRemaining === null || !followerOnlyMinutes) return copy('follow', 'follow');
      // The minimum is in minutes and the remainder in seconds, so the first is converted: 10
      // minutes become 600 seconds. More waiting is all that helps now, so the button merely
      // closes.
      return copy('followLonger', 'gotit', {
        duration: formatDuration(intl, followerOnlyMinutes * 60),
        remaining: formatDuration(intl, followSecondsRemaining),
      });
    case 'slowMode':
      return copy('slowMode', 'gotit', { duration: formatSlowMode(intl, slowModeSeconds) });
    // Leaves "emoteOnly" and "r9k", whose reasons are also their keys in `messages`. A new room
    // mode that reaches this branch needs a message under its own name.
    default:
      return copy(reason, 'gotit');
  }
}

/** The sheet's texts; null for a strike, which has content of its own. */
export function chatRestrictionsSheetCopy(
  intl: IntlShape,
  restriction: ChatRestriction,
  restrictions: RoomModeRestrictions,
  channelName: string,
  followSecondsRemaining: FollowSecondsRemaining,
): SheetCopy | null {
  if (restriction.kind === 'strike') return null;
  if (restriction.kind === 'account') {
    return { kind: 'account', ...accountRestrictionSheetCopy(intl, restriction.reason, channelName) };
  }
  // The reason comes from the restriction that was opened, while the durations come from the
  // current room modes, so the text follows a change to the slow mode or the minimum follow time.
  const copy = restrictionSheetCopy(
    intl,
    restrictions,
    channelName,
    restriction.reason,
    followSecondsRemaining,
  );
  return { kind: 'roomMode', ...copy };
}
