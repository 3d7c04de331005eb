import { createContext, useContext } from 'react';
import { noop } from '#app/platform';
import type { MobileCommerceSource } from '#app/telemetry';
import type { GiftTarget } from './store';

/**
 * Contexts through which nested components open the theatre's panels. Outside a theatre, or where it offers
 * none, they are no-ops.
 */
export interface TheatreChatSettings {
  /** Called by the component that can open the chat settings. Returns a function that unregisters it. */
  registerOpenChatSettings(open: () => void): () => void;
}

export const TheatreChatSettingsContext = createContext<TheatreChatSettings>({
  registerOpenChatSettings: () => noop,
});
export const useTheatreChatSettings = (): TheatreChatSettings => useContext(TheatreChatSettingsContext);

export interface TheatreDrops {
  dropsAvailable: boolean;
  openDrops(): void;
}

export const TheatreDropsContext = createContext<TheatreDrops>({ dropsAvailable: false, openDrops: noop });
export const useTheatreDrops = (): TheatreDrops => useContext(TheatreDropsContext);

export interface TheatreGift {
  canGift: boolean;
  openGiftSheet(target: GiftTarget): void;
  /** Opens gifting to the community. The panel sends the start event, unless given the session that has one. */
  openCommunityGift(source: MobileCommerceSource, commerceSessionId?: string): void;
  openSubscribe(): void;
}

export const TheatreGiftContext = createContext<TheatreGift>({
  canGift: false,
  openGiftSheet: noop,
  openCommunityGift: noop,
  openSubscribe: noop,
});
export const useTheatreGift = (): TheatreGift => useContext(TheatreGiftContext);

export interface TheatreSubscribe {
  canSubscribe: boolean;
  isSubscribed: boolean;
  /** Whether the viewer may buy a tier that they don't have. Some subscriptions can't be changed, or not on this phone. */
  canBuyNextTier: boolean;
  /** The panel sends the start event, unless given the session that has one. */
  openSubscribePanel(commerceSessionId?: string, source?: MobileCommerceSource): void;
  openSubscribePanelAtTier(tier: string): void;
}

export const TheatreSubscribeContext = createContext<TheatreSubscribe>({
  canSubscribe: false,
  isSubscribed: false,
  canBuyNextTier: false,
  openSubscribePanel: noop,
  openSubscribePanelAtTier: noop,
});
export const useTheatreSubscribe = (): TheatreSubscribe => useContext(TheatreSubscribeContext);
