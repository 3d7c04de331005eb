import { createContext, useContext } from 'react';
import { noop } from '#app/platform';
import type { GiftTarget } from './store';

/**
 * Ways to the theatre's own panels for parts deep inside it. Outside a theatre, and where it offers nothing, they do
 * nothing.
 */
export interface TheatreChatSettings {
  /** For whoever can open the chat's settings. */
  registerOpenChatSettings(open: () => void): void;
}

export const TheatreChatSettingsContext = createContext<TheatreChatSettings>({
  registerOpenChatSettings: noop,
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
  /** Gifts for whoever watches. */
  openCommunityGift(source: string): void;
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
  openSubscribePanel(): void;
  openSubscribePanelAtTier(tier: string): void;
}

export const TheatreSubscribeContext = createContext<TheatreSubscribe>({
  canSubscribe: false,
  isSubscribed: false,
  openSubscribePanel: noop,
  openSubscribePanelAtTier: noop,
});
export const useTheatreSubscribe = (): TheatreSubscribe => useContext(TheatreSubscribeContext);
