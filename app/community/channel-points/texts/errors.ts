import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import type { OutOfStockKind } from '../model';

const messages = defineMessages({
  default: { id: 'me6ud0', defaultMessage: 'Something went wrong. Please try again later.' },
  outOfStock: { id: 'wXnhOJ', defaultMessage: 'This reward is temporarily out of stock.' },
  banned: { id: 'ouiBix', defaultMessage: "You've been banned and can't redeem this reward." },
  notEnoughPoints: {
    id: 'bobP72',
    defaultMessage: "You don't have enough points for this reward.",
  },
  streamNotLive: {
    id: 'vcPc3g',
    defaultMessage: 'You can only redeem this reward during a stream.',
  },
  requirementsChangedError: {
    id: '5a+5UM',
    defaultMessage: 'The broadcaster has changed the reward requirements.',
  },
  retryPleaseTryAgain: { id: 'VQLD8u', defaultMessage: 'Please try again.' },
  consequence: {
    id: 'ZSgreg',
    defaultMessage: "You can't redeem this reward because of a restriction on your account in this channel.",
  },
  restricted: {
    id: 'RoCwds',
    defaultMessage: 'You are currently unable to redeem this reward.',
  },
  emoteAlreadyEntitled: {
    id: 'MXjesT',
    defaultMessage: 'Oops! You can already use this emote!',
  },
  emoteInsufficientPoints: {
    id: 'dAONyr',
    defaultMessage: "Oops! You don't have enough points for this reward.",
  },
  noEmotesAvailable: {
    id: 'T6Zw/N',
    defaultMessage: 'Oops! This broadcaster has no emotes to unlock.',
  },
  emoteRewardDisabled: {
    id: 'a9igos',
    defaultMessage: 'Oops! This reward is disabled.',
  },
  emoteRewardForbidden: {
    id: 'ZlaifZ',
    defaultMessage: 'Oops! You cannot redeem this reward on this channel.',
  },
  retryTryAgainLater: { id: 'ShKy1w', defaultMessage: 'Try again later.' },
  outOfStockCheckout: {
    id: 'VWZ40X',
    defaultMessage: 'Out of stock! Check back later.',
  },
  outOfStockPaused: {
    id: 'HB4FUU',
    defaultMessage: 'Reward is temporarily unavailable. Check back for it soon.',
  },
  outOfStockForUser: {
    id: 'LTtmvK',
    defaultMessage: "You claimed the max amount available to you! They'll restock for you next stream.",
  },
  outOfStockForStream: {
    id: '7Wsj34',
    defaultMessage: 'All rewards claimed for this stream! Check again on the next stream.',
  },
  onCooldownWithTime: {
    id: 'RSfoI7',
    defaultMessage: "Reward is on cooldown. It'll be back in:",
  },
  requirementsChangedNotice: {
    id: '7aCuhC',
    defaultMessage: "Oops! The broadcaster has changed this reward's requirements.",
  },
  requirementsChangedNoticeNamed: {
    id: '58JaWX',
    defaultMessage: "Oops! {streamerName} has changed this reward's requirements.",
  },
  moderationSettings: {
    id: 'b+B0E9',
    defaultMessage: "Your message wasn't posted due to conflicts with the channel's moderation settings",
  },
  duplicateMessage: {
    id: 'lW+GkG',
    defaultMessage: 'Your message was not sent because it is identical to the previous one you sent.',
  },
  insufficientZibs: {
    id: 'p8cKPD',
    defaultMessage: "You don't have enough Zibs for this reward!",
  },
  lateFailure: {
    id: 'Redeem.lateFailure',
    defaultMessage: 'Something went wrong with “{reward}” in {channel}’s channel. Please try again later.',
  },
});

export type Formatter = Pick<IntlShape, 'formatMessage'>;

/** A failure's text and, where a retry makes sense, the label of its link. */
export interface RewardErrorText {
  message: string;
  retry?: { linkText: string };
}

type ErrorTable = Record<string, [message: MessageDescriptor, retryLink?: MessageDescriptor] | undefined>;

const errorTextsOf =
  (table: ErrorTable) =>
  ({ formatMessage }: Formatter, code?: string | null): RewardErrorText => {
    const [message, retryLink] = table[code ?? ''] ?? [messages.default];
    return {
      message: formatMessage(message),
      ...(retryLink && { retry: { linkText: formatMessage(retryLink) } }),
    };
  };

export const getCustomRewardErrorMessage = errorTextsOf({
  MAX_PER_STREAM: [messages.outOfStock],
  MAX_PER_USER_PER_STREAM: [messages.outOfStock],
  USER_BANNED: [messages.banned],
  NOT_ENOUGH_POINTS: [messages.notEnoughPoints],
  STREAM_NOT_LIVE: [messages.streamNotLive],
  PROPERTIES_MISMATCH: [messages.requirementsChangedError, messages.retryPleaseTryAgain],
  USER_HAS_CHAT_CONSEQUENCE: [messages.consequence],
  RESTRICTED_SUSPICIOUS_USER: [messages.restricted],
});

export const getMessageErrorMessage = errorTextsOf({
  CHANNEL_SETTINGS: [messages.moderationSettings],
  USER_HAS_CHAT_CONSEQUENCE: [messages.consequence],
  RESTRICTED_SUSPICIOUS_USER: [messages.restricted],
  MSG_DUPLICATE: [messages.duplicateMessage],
});

export const getUnlockEmoteErrorMessage = errorTextsOf({
  EMOTE_ALREADY_ENTITLED: [messages.emoteAlreadyEntitled],
  INSUFFICIENT_POINTS: [messages.emoteInsufficientPoints, messages.retryTryAgainLater],
  NO_EMOTES_AVAILABLE: [messages.noEmotesAvailable, messages.retryTryAgainLater],
  REWARD_DISABLED: [messages.emoteRewardDisabled, messages.retryTryAgainLater],
  REWARD_FORBIDDEN: [messages.emoteRewardForbidden, messages.retryTryAgainLater],
  REWARD_COST_MISMATCH: [messages.requirementsChangedNotice, messages.retryPleaseTryAgain],
});

export const getOutOfStockMessage = ({ formatMessage }: Formatter): string =>
  formatMessage(messages.outOfStockCheckout);

const OUT_OF_STOCK = {
  paused: messages.outOfStockPaused,
  user: messages.outOfStockForUser,
  stream: messages.outOfStockForStream,
  cooldown: messages.onCooldownWithTime,
  offline: messages.streamNotLive,
};

/** Why a reward is unavailable. The cooldown's text ends in a colon: show the time left after it. */
export const getOutOfStockKindMessage = (intl: Formatter, kind: OutOfStockKind): string =>
  kind === 'generic' ? getOutOfStockMessage(intl) : intl.formatMessage(OUT_OF_STOCK[kind]);

export const getRequirementsChangedNotice = (
  { formatMessage }: Formatter,
  streamerName?: string | null,
): Required<RewardErrorText> => ({
  message: streamerName
    ? formatMessage(messages.requirementsChangedNoticeNamed, { streamerName })
    : formatMessage(messages.requirementsChangedNotice),
  retry: { linkText: formatMessage(messages.retryPleaseTryAgain) },
});

export const getInsufficientZibsMessage = ({ formatMessage }: Formatter): string =>
  formatMessage(messages.insufficientZibs);

/** A failure's text for a viewer who has left the reward, and perhaps the channel. One without a reason says what failed. */
export const getLateFailureMessage = (
  { formatMessage }: Formatter,
  { message }: RewardErrorText,
  names: { reward: string; channel: string },
): string =>
  message === formatMessage(messages.default) ? formatMessage(messages.lateFailure, names) : message;
