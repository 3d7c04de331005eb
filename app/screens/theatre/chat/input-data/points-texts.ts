import type { IntlShape, MessageDescriptor } from 'react-intl';
import { type AutomaticRewardType, type EarnRateLabels, pointsMessages } from '#app/community/channel-points';
import { defineMessages, formatSignedNumber } from '#app/components';

const rewardNames = defineMessages({
  SEND_HIGHLIGHTED_MESSAGE: { id: 'RewardName.highlight', defaultMessage: 'Highlight My Message' },
  SINGLE_MESSAGE_BYPASS_SUB_MODE: {
    id: 'RewardName.subOnly',
    defaultMessage: 'Send a Message in Sub-Only Mode',
  },
  CHOSEN_SUB_EMOTE_UNLOCK: { id: 'RewardName.chosenEmote', defaultMessage: 'Choose an Emote to Unlock' },
  RANDOM_SUB_EMOTE_UNLOCK: { id: 'RewardName.randomEmote', defaultMessage: 'Unlock a Random Sub Emote' },
  CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK: {
    id: 'RewardName.modifiedEmote',
    defaultMessage: 'Modify a Single Emote',
  },
  SEND_ANIMATED_MESSAGE: { id: 'RewardName.effects', defaultMessage: 'Message Effects' },
  SEND_GIGANTIFIED_EMOTE: { id: 'RewardName.gigantify', defaultMessage: 'Gigantify an Emote' },
  CELEBRATION: { id: 'RewardName.celebration', defaultMessage: 'On-Screen Celebration' },
  fallback: { id: 'RewardName.fallback', defaultMessage: 'Reward' },
});

const earnKinds = defineMessages({
  watch: { id: 'EarnRate.watch', defaultMessage: 'Watch for 5 minutes' },
  claim: { id: 'EarnRate.claim', defaultMessage: 'Claim special bonuses' },
  raid: { id: 'EarnRate.raid', defaultMessage: 'Participate in a Raid' },
  follow: { id: 'EarnRate.follow', defaultMessage: 'Follow this channel' },
  cheer: { id: 'EarnRate.cheer', defaultMessage: 'Monthly 1st Cheer' },
  gift: { id: 'EarnRate.gift', defaultMessage: 'Monthly 1st Gift a Sub' },
  streak: { id: 'EarnRate.streak', defaultMessage: 'Grow a watch streak' },
});

const multiplierReasons = defineMessages({
  SUB_T1: { id: 'EarnRate.tier1', defaultMessage: 'Tier 1 sub' },
  SUB_T2: { id: 'EarnRate.tier2', defaultMessage: 'Tier 2 sub' },
  SUB_T3: { id: 'EarnRate.tier3', defaultMessage: 'Tier 3 sub' },
});

const messages = defineMessages({
  maximum: { id: 'EarnRate.maximum', defaultMessage: 'up to +{maxStreakPoints}' },
  multiplier: { id: 'EarnRate.multiplier', defaultMessage: '{factor}x multiplier' },
  otherReason: { id: 'EarnRate.otherReason', defaultMessage: 'Bonus' },
  availableAt: { id: 'EarnRate.availableAt', defaultMessage: 'Available {date}' },
});

/** The localised texts that the builders of channel points take. */
export function pointsTexts(intl: IntlShape) {
  const { formatMessage, formatNumber, formatDate } = intl;
  function formatAll<Key extends string>(all: Record<Key, MessageDescriptor>) {
    const texts = Object.entries<MessageDescriptor>(all).map(([key, message]) => [
      key,
      formatMessage(message),
    ]);
    return Object.fromEntries(texts) as Record<Key, string>;
  }

  const reasons: Record<string, string | undefined> = formatAll(multiplierReasons);
  const names: Record<AutomaticRewardType | 'fallback', string> = formatAll(rewardNames);
  const earnLabels: EarnRateLabels = {
    ...formatAll(earnKinds),
    formatPoints: (points) => formatSignedNumber(intl, points),
    formatAvailableAt: (date) =>
      formatMessage(messages.availableAt, { date: formatDate(date, { month: 'short', day: 'numeric' }) }),
    formatMaximumPoints: (points) =>
      formatMessage(messages.maximum, { maxStreakPoints: formatNumber(points) }),
    multiplierReason: (code) => reasons[code] ?? formatMessage(messages.otherReason),
    formatMultiplier: (factor) =>
      formatMessage(messages.multiplier, { factor: formatNumber(factor, { maximumFractionDigits: 2 }) }),
  };
  return { defaultPointsName: formatMessage(pointsMessages.defaultName), names, earnLabels };
}
