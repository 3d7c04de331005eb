import type { BgaSetting } from '#app/host';
import { isRecord, parseJson } from '#app/platform';
import { createStorageKey, createViewerStorageKey } from '#app/storage';

/** Returns a parser that accepts only the values in `list`; any other value gives undefined. */
export const parseOneOf =
  <T>(list: readonly T[]) =>
  (value: unknown): T | undefined =>
    list.find((item) => item === value);

const isOneOf = (list: readonly unknown[]) => (value: unknown) => list.includes(value);

export const PLAYER_MODES = ['video', 'audio-only', 'chat-only'] as const;
export type PlayerMode = (typeof PLAYER_MODES)[number];

/** The player mode that the viewer chose for each kind of content. */
export interface PlayerModePreference {
  live?: PlayerMode;
  vod?: PlayerMode;
}

export const isPlayerModePreference = (value: unknown): value is PlayerMode => isOneOf(PLAYER_MODES)(value);

/** Earlier versions kept one mode, that of live streams. */
export function deserializePlayerModePreference(text: string): PlayerModePreference {
  const value = parseJson(text);
  if (isPlayerModePreference(value)) return { live: value };
  if (!isRecord(value)) return {};
  const { live, vod } = value;
  return { ...(isPlayerModePreference(live) && { live }), ...(isPlayerModePreference(vod) && { vod }) };
}

// The same object, not a copy: the key is also read ahead, by the object that `createStorageKey` has declared.
export const playerModePreference = Object.assign(
  createStorageKey<PlayerModePreference>('playerModePreference', {}),
  { deserialize: deserializePlayerModePreference },
);

/** Hides private callouts while the video fills the screen in landscape. */
export const hidePrivateCalloutsInLandscape = createStorageKey('hidePrivateCalloutsInLandscape', false);

export const LANDSCAPE_CHAT_MODES = ['column-chat', 'one-chat', 'no-chat'] as const;
export type LandscapeChatMode = (typeof LANDSCAPE_CHAT_MODES)[number];

export const landscapeChatMode = createStorageKey<LandscapeChatMode>(
  'landscapeChatMode',
  'column-chat',
  isOneOf(LANDSCAPE_CHAT_MODES),
);

/** The modes that the chat button of the landscape player goes through. */
export const landscapeChatModeShortcuts = createStorageKey<readonly LandscapeChatMode[]>(
  'landscapeChatModeShortcuts',
  LANDSCAPE_CHAT_MODES,
  (value) => Array.isArray(value) && value.every(isOneOf(LANDSCAPE_CHAT_MODES)),
);

export const CHAT_OVERLAY_OPACITIES = ['default', 'lighter', 'darker', 'seventy', 'eightyFive'] as const;
export type ChatOverlayOpacity = (typeof CHAT_OVERLAY_OPACITIES)[number];

export const oneChatOverlayOpacity = createStorageKey<ChatOverlayOpacity>(
  'oneChatOverlayOpacity',
  'default',
  isOneOf(CHAT_OVERLAY_OPACITIES),
);

export const oneChatOverlayIsOnRight = createStorageKey('oneChatOverlayIsOnRight', true);

export interface ChatOverlayPosition {
  /** The overlay's horizontal position; -1 until the viewer has dragged the overlay in this app. */
  x: number;
  y: number;
  wasAtBottom: boolean;
  verticalPreset: 'top' | 'bottom' | null;
  /** The vertical position in per cent, from the settings of older hosts. */
  verticalPercent?: number;
}

export const oneChatOverlayDragPosition = createStorageKey<ChatOverlayPosition>(
  'oneChatOverlayDragPosition',
  {
    x: -1,
    y: -1,
    wasAtBottom: false,
    verticalPreset: null,
  },
  (value) => isRecord(value) && typeof value.x === 'number' && typeof value.y === 'number',
);

export interface EmoteUse {
  id: string;
  token: string;
  uses: number;
  /** When the emote was last sent; a larger value is later. */
  lastUpdatedAt: number;
}

/** The emotes that the viewer has sent, by emote id. */
export const emotePickerHistory = createStorageKey<Readonly<Record<string, EmoteUse>>>(
  'emotePickerHistory',
  {},
  isRecord,
);

export interface ViewerChatFilterSettings {
  enabled: boolean;
  /** The categories to hide: aggressive, identity, profane and sexually explicit language. */
  categories: Partial<Record<'A' | 'I' | 'P' | 'S', boolean>>;
}

export const viewerChatFilterSettings = createStorageKey<ViewerChatFilterSettings>(
  'viewerChatFilterSettings',
  { enabled: false, categories: { A: true, I: true, P: true, S: true } },
  (value) => isRecord(value) && isRecord(value.categories),
);

/** The name of a quality, or null for the automatic one. */
export const preferredVideoQuality = createStorageKey<string | null>(
  'preferredVideoQuality',
  null,
  (value) => value === null || typeof value === 'string',
);

export const BGA_ALWAYS = 'always';
export const BGA_HEADPHONES = 'headphones';
export const BGA_NEVER = 'never';
export const BGA_SETTINGS = [BGA_ALWAYS, BGA_NEVER, BGA_HEADPHONES] as const;

export const bgaSetting = createStorageKey<BgaSetting>('bgaSetting', BGA_ALWAYS, isOneOf(BGA_SETTINGS));
export const pipAutoPopout = createStorageKey('pipAutoPopout', true);

const CORVALE_CHAT_SIZES = ['large', 'medium', 'small', 'none'] as const;
export type CorvaleChatSize = (typeof CORVALE_CHAT_SIZES)[number];
export const DEFAULT_CORVALE_CHAT_SIZE: CorvaleChatSize = 'medium';
/** How much of the video the chat covers. */
export const corvaleChatSize = createStorageKey<CorvaleChatSize>(
  'corvaleChatSize',
  DEFAULT_CORVALE_CHAT_SIZE,
  (value) => CORVALE_CHAT_SIZES.some((size) => size === value),
);
/** The size that "Show Chat" goes back to. */
export const corvaleChatSizeBeforeHiding = createStorageKey<CorvaleChatSize>(
  'corvaleChatSizeBeforeHiding',
  DEFAULT_CORVALE_CHAT_SIZE,
  isOneOf(CORVALE_CHAT_SIZES),
);
export const corvaleHighContrastChat = createStorageKey('corvaleHighContrastChat', false);

export const corvaleFtueCardSeen = createStorageKey('corvaleFtueCardSeen', false);
export const corvaleFtueChatHeightMarkSeen = createStorageKey('corvaleFtueChatHeightMarkSeen', false);
export const corvaleFtueRotateMarkSeen = createStorageKey('corvaleFtueRotateMarkSeen', false);
export const corvaleFtueSwitchToClassicMarkSeen = createStorageKey(
  'corvaleFtueSwitchToClassicMarkSeen',
  false,
);
export const corvalePrefersClassicStage = createStorageKey('corvalePrefersClassicStage', false);

/** Whether the discovery feed plays without sound. The docked mini player follows this setting too. */
export const feedMuted = createStorageKey('feedMuted', true);

/** The number of the last migration that has run. */
export const nativeSettingsMigrationVersion = createStorageKey('nativeSettingsMigrationVersion', 0);

export const recapsShelfFtueSeen = createStorageKey('recapsShelfFtueSeen', false);
/** Whether the last response had recaps for the feed's shelf. */
export const recapsShelfHadItems = createStorageKey('recapsShelfHadItems', true);
/** The viewer's last recap that the post-stream promo offered; empty before the first. */
export const recapsPostStreamPromoLastRecapId = createViewerStorageKey(
  'recapsPostStreamPromoLastRecapId',
  '',
);
export const recapsPostStreamPromoDismissStreak = createViewerStorageKey(
  'recapsPostStreamPromoDismissStreak',
  0,
);
