import type { IntlShape } from 'react-intl';
import { defineMessages, formatConjunctionList } from '#app/components';

const GOLDEN_PELKO_ID = '80393';

const messages = defineMessages({
  emote: { id: 'Rewards.emote', defaultMessage: '{emoteToken} Emote' },
  golden: { id: 'Rewards.golden', defaultMessage: 'Golden Pelko for 24 hours' },
  badge: { id: 'Rewards.conductorBadge', defaultMessage: 'Conductor Badge' },
  trovik: { id: 'Rewards.trovik', defaultMessage: '{emoteName} for 24 hours' },
  trovikWithBadge: {
    id: 'Rewards.trovikWithBadge',
    defaultMessage: '{emoteName} emote for 24 hours, Breaker Badge',
  },
});

/** One reward of a Zelvane or a Trovik. */
export interface RewardItem {
  rewardType: 'EMOTE' | 'BADGE';
  /** The reward's id; may be empty. */
  id: string;
  /** The code to type, for a reward that is an emote. */
  token?: string;
  badgeID?: string;
  imageURL?: string;
}

/** Converts a reward from the service; null for a kind of reward that the app doesn't know. */
export function toRewardItem(wire: {
  id: string;
  type: string;
  token?: string;
  badge_id?: string;
}): RewardItem | null {
  const { id, type, token, badge_id: badgeID } = wire;
  if (type !== 'EMOTE' && type !== 'BADGE') return null;
  return {
    rewardType: type,
    id,
    ...(token !== undefined && { token }),
    ...(badgeID !== undefined && { badgeID }),
  };
}

/** The emote rewards that can be shown and typed: those with an id and a code. */
export const rewardEmotes = (rewards: readonly RewardItem[]): { id: string; token: string }[] =>
  rewards.flatMap(({ rewardType, id, token }) =>
    rewardType === 'EMOTE' && id && token ? { id, token } : [],
  );

/** Names a Zelvane's rewards in one line. */
export function rewardSummary(rewards: readonly RewardItem[], intl: IntlShape): string {
  const emotes = rewardEmotes(rewards);
  const plain = emotes.filter(({ id }) => id !== GOLDEN_PELKO_ID);
  const parts = plain.map(({ token }) => intl.formatMessage(messages.emote, { emoteToken: token }));
  if (plain.length < emotes.length) parts.push(intl.formatMessage(messages.golden));
  if (rewards.some(({ rewardType, id }) => rewardType === 'BADGE' && id))
    parts.push(intl.formatMessage(messages.badge));
  return formatConjunctionList(intl, parts);
}

/** Names a Trovik's rewards in one line; null without an emote. */
export function trovikRewardSummary(rewards: readonly RewardItem[], intl: IntlShape): string | null {
  const emoteName = rewards.find(({ rewardType, token }) => rewardType === 'EMOTE' && token)?.token;
  if (!emoteName) return null;
  const hasBadge = rewards.some(({ rewardType }) => rewardType === 'BADGE');
  return intl.formatMessage(hasBadge ? messages.trovikWithBadge : messages.trovik, { emoteName });
}
