import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ViewerId } from '#app/platform';
import type { GiftCampaign } from './campaigns';
import type { GiftPromo, SubscribePromo } from './offers';

/** What is on offer to one viewer in one channel. Nothing in it has ended. */
export interface ChannelPromotions {
  promtide: SubscribePromo | null;
  /** The targeted promotion that the service pushed during this app run. */
  pushed: SubscribePromo | null;
  /** The targeted promotion that the offers carry. */
  targeted: SubscribePromo | null;
  gifts: readonly GiftPromo[];
  giftCampaign: GiftCampaign | null;
  giftMatchEnd: Date | null;
  /** True once the offers have loaded, or if there are none to load. */
  isSettled: boolean;
}

export interface PromotionAudience {
  channelId: string | undefined;
  currentUserID?: ViewerId;
}

export const NO_PROMOTIONS: ChannelPromotions = {
  promtide: null,
  pushed: null,
  targeted: null,
  gifts: [],
  giftCampaign: null,
  giftMatchEnd: null,
  isSettled: false,
};

export const audienceKey = ({ channelId, currentUserID }: PromotionAudience): string =>
  `${channelId ?? ''}|${currentUserID ?? ''}`;

type ByAudience<Value> = StoreApi<ReadonlyMap<string, Value>>;

/** Pushed promotions. They outlive the theatre that received them. */
export const liveActivations: ByAudience<SubscribePromo> = createStore(() => new Map());

/** The promotions of each viewer and channel. Only `usePromotionSource` writes them. */
export const channelPromotions: ByAudience<ChannelPromotions> = createStore(() => new Map());

export function setEntry<Value>(store: ByAudience<Value>, key: string, value: Value): void {
  store.setState(new Map(store.getState()).set(key, value), true);
}

/** Removes an entry, unless a newer value has replaced it. */
export function dropEntry<Value>(store: ByAudience<Value>, key: string, value: Value): void {
  if (store.getState().get(key) !== value) return;
  const entries = new Map(store.getState());
  entries.delete(key);
  store.setState(entries, true);
}

/** Reads what the screen's `usePromotionSource` has found. Without one there are no promotions. */
export const useChannelPromotions = (audience: PromotionAudience): ChannelPromotions =>
  useStore(channelPromotions, (entries) => entries.get(audienceKey(audience)) ?? NO_PROMOTIONS);

export const resetLiveActivationsForTest = (): void => liveActivations.setState(new Map(), true);
