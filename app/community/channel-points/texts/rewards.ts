import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import type { AutomaticRewardType, IneligibilityReason, RewardOption } from '../model';
import type { Formatter } from './errors';

const messages = defineMessages({
  headerTitleRewards: { id: '28bY+f', defaultMessage: 'Rewards' },
  headerTitlePowerUps: { id: '09qjPr', defaultMessage: 'Power-ups' },
  headerTitlePowerUpsAndRewards: {
    id: 'Y2pRp7',
    defaultMessage: 'Power-ups & Rewards',
  },
  animated: {
    id: 'uhkyE2',
    defaultMessage: 'Write something special below and make it sparkle in chat!',
  },
  highlighted: {
    id: '/eGFVj',
    defaultMessage: 'Write something special below and give it some glitz in chat!',
  },
  bypass: {
    id: 'oXQhFQ',
    defaultMessage: 'Type your message below and sneakily bypass chat restrictions.',
  },
  chosenEmote: { id: 'kVZd05', defaultMessage: 'Select an emote to unlock for 24 hours:' },
  modifiedEmote: {
    id: '5z0leS',
    defaultMessage: 'Select an emote to modify & unlock for 24 hours:',
  },
  randomEmote: {
    id: 'TKf8tT',
    defaultMessage: 'Click below to unlock one random emote to chat with for 24 hours!',
  },
  gigantified: {
    id: 'QuJuzn',
    defaultMessage: 'Send an optional message and your gigantic emote will attach to the end!',
  },
  celebration: {
    id: 'mq0HzH',
    defaultMessage: 'Select an emote to unleash onto the stream.',
  },
  otherReward: { id: '5v43RZ', defaultMessage: 'Unlock this reward.' },
  hasEmotes: {
    id: 'dgBfbF',
    defaultMessage:
      "You already have {channelDisplayName}'s emotes unlocked! Check them out in your emote picker.",
  },
  alreadySubbed: {
    id: 'krPrTe',
    defaultMessage: 'You are already subscribed to {channelDisplayName}! Your points were not used.',
  },
  notSubOnlyMode: {
    id: 'uFuGeQ',
    defaultMessage: 'This reward is only available when Subscriber-Only mode is enabled.',
  },
  notSubbed: {
    id: 'CfPLMp',
    defaultMessage: 'You need to be subscribed to {channelDisplayName} to redeem this reward.',
  },
  // Stands for a missing channel name in the sentences about rewards.
  thisChannel: { id: '3OIRrt', defaultMessage: 'this channel' },
});

export function getDefaultHeaderTitle(
  { formatMessage }: Formatter,
  hasPowerUps: boolean,
  hasRewards: boolean,
): string {
  if (!hasPowerUps) return hasRewards ? formatMessage(messages.headerTitleRewards) : '';
  return formatMessage(hasRewards ? messages.headerTitlePowerUpsAndRewards : messages.headerTitlePowerUps);
}

const DESCRIPTIONS: Record<string, MessageDescriptor | undefined> = {
  SEND_ANIMATED_MESSAGE: messages.animated,
  SEND_HIGHLIGHTED_MESSAGE: messages.highlighted,
  SINGLE_MESSAGE_BYPASS_SUB_MODE: messages.bypass,
  CHOSEN_SUB_EMOTE_UNLOCK: messages.chosenEmote,
  CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK: messages.modifiedEmote,
  RANDOM_SUB_EMOTE_UNLOCK: messages.randomEmote,
  SEND_GIGANTIFIED_EMOTE: messages.gigantified,
  CELEBRATION: messages.celebration,
} satisfies Record<AutomaticRewardType, MessageDescriptor>;

/** A custom reward's prompt, or our description of an automatic one. */
export const rewardDescription = (
  { formatMessage }: Formatter,
  reward: Partial<RewardOption>,
): string | null =>
  reward.kind === 'automatic'
    ? formatMessage(DESCRIPTIONS[reward.automaticType ?? ''] ?? messages.otherReward)
    : (reward.prompt ?? null);

/** The name for a sentence about a channel, which may not have loaded. */
export const channelNameOrFallback = ({ formatMessage }: Formatter, name: string): string =>
  name || formatMessage(messages.thisChannel);

export function rewardIneligibilityMessage(
  { formatMessage }: Formatter,
  reason: IneligibilityReason,
  channelDisplayName: string,
  { isEmoteReward = false } = {},
): string {
  const byReason = {
    ALREADY_SUBBED: isEmoteReward ? messages.hasEmotes : messages.alreadySubbed,
    NOT_SUB_ONLY_MODE: messages.notSubOnlyMode,
    NOT_SUBBED: messages.notSubbed,
  };
  return formatMessage(byReason[reason], { channelDisplayName });
}
