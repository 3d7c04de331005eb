import type { NewCallout, RewardItem } from '#app/callouts';
import { makeEmoteURL } from '#app/emotes';
import type { ZelvaneRewardsMessage } from '#app/pubsub';
import type { TrovikOutro } from '../model';

type GrantedReward = ZelvaneRewardsMessage['data']['rewards'][number];

const EMOTE_SCALE = 2;

const fallbackEmote = (id: string, token: string): RewardItem[] => [
  { rewardType: 'EMOTE', id, token, imageURL: makeEmoteURL(id, EMOTE_SCALE) },
];

/** What the callout shows if no grant arrives in time. Getters, because the image host is only known once the app has started. */
export const TROVIK_FALLBACK_REWARDS: Readonly<Record<TrovikOutro, RewardItem[]>> = {
  get burst() {
    return fallbackEmote('emotesv2_7c1e04b9a35d4f6e8b20d91c5a7f3e61', 'TrovBurst');
  },
  get expired() {
    return fallbackEmote('emotesv2_2f9a6d30c8e14b57a4d3e0b6719c85f2', 'TrovPhew');
  },
};

/** Converts a granted reward; null for one that can't be shown. */
export function toTrovikRewardItem({ id, type, token, image_url }: GrantedReward): RewardItem | null {
  const isEmote = type === 'EMOTE' || type === 'EMOTE_GROUP';
  if (isEmote ? !id : type !== 'BADGE') return null;
  const imageURL = image_url || (isEmote && makeEmoteURL(id, EMOTE_SCALE));
  return {
    rewardType: isEmote ? 'EMOTE' : 'BADGE',
    id,
    ...(token && { token }),
    ...(imageURL && { imageURL }),
  };
}

export const trovikRewardsCallout = (
  trovikID: string,
  key: string,
  outro: TrovikOutro,
  rewards: readonly RewardItem[],
): NewCallout => ({
  key,
  event: { type: 'trovik-rewards', id: key, trovikID, outro, rewards: [...rewards] },
});
