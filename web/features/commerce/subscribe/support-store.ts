import { createStore } from 'zustand/vanilla';
import type { SubscribeIntent } from './intents';
import type { PriceIncrease } from './price-increase-notice';

export interface SubscriptionProduct {
  id: string;
  name?: string | null;
  /** "1000", "2000" or "3000". */
  tier?: string | null;
  priceIncrease?: PriceIncrease;
}

/** What the support panel and the subscription modal show. */
export interface SupportContent {
  view: SubscribeIntent;
  displayName: string;
  products: readonly SubscriptionProduct[];
}

/** `content` is null while the support panel is closed. */
export const supportPanelStore = createStore<{ content: SupportContent | null }>(() => ({ content: null }));

export const openSupportPanel = (content: SupportContent): void => supportPanelStore.setState({ content });

export const closeSupportPanel = (): void => supportPanelStore.setState({ content: null });
