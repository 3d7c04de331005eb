import type { AnalyticsClient } from '#app/platform';
import type { ChestSessionMeta } from '#app/theatre-session';
import type { LegendaryTier } from '../rarity';
import { type ChestCounts, totalChests } from './counts';

type Track = AnalyticsClient['track'];
type ValueOf<T> = T[keyof T];

export const EmoteChestFunnelStep = {
  OpenPrompt: 'open_prompt',
  OpenChest: 'open_chest',
  Reveal: 'reveal',
  Summary: 'summary',
  ViewCollection: 'view_collection',
  Share: 'share',
  Dismiss: 'dismiss',
  DismissAfterOpen: 'dismiss_after_open',
} as const;
export type EmoteChestFunnelStep = ValueOf<typeof EmoteChestFunnelStep>;

export const EmoteChestFunnelAction = { Impression: 'impression', Click: 'click' } as const;
export type EmoteChestFunnelAction = ValueOf<typeof EmoteChestFunnelAction>;

export const EmoteCollectionAction = { Open: 'open', Close: 'close' } as const;
export type EmoteCollectionAction = ValueOf<typeof EmoteCollectionAction>;

export const CollectionOpenSource = {
  EmoteChest: 'emote_chest',
  EmotePicker: 'emote_picker',
  Chat: 'chat',
  Notification: 'notification',
  DeepLink: 'deep_link',
} as const;
export type CollectionOpenSource = ValueOf<typeof CollectionOpenSource>;

export function chestSessionMetaFrom(counts: ChestCounts): ChestSessionMeta {
  const chestCount = totalChests(counts);
  return {
    chestCount,
    openMode: chestCount > 1 ? 'multi' : 'single',
    chestType: counts.paidCount > 0 ? 'paid' : 'free',
  };
}

export interface ChestFunnelContext {
  channelID?: string;
  chestOpenSessionID: string;
  meta: ChestSessionMeta;
}

interface TrackedEmote {
  emoteID: string;
  emoteCode: string;
  tier: LegendaryTier | null;
}

const emoteFields = ({ emoteID, emoteCode, tier }: TrackedEmote) => ({
  emote_code: emoteCode,
  emote_id: emoteID,
  emote_rarity: tier ?? 'UNKNOWN',
});

export function trackEmoteChestFunnel(
  track: Track,
  { channelID, chestOpenSessionID, meta }: ChestFunnelContext,
  step: EmoteChestFunnelStep,
  action: EmoteChestFunnelAction,
  emote?: Omit<TrackedEmote, 'tier'>,
): void {
  track('emote_chest_open_funnel', {
    action,
    channel_id: channelID ?? '',
    chest_count: meta.chestCount,
    chest_open_session_id: chestOpenSessionID,
    chest_type: meta.chestType,
    emote_code: emote?.emoteCode ?? '',
    emote_id: emote?.emoteID ?? '',
    funnel_step: step,
    open_mode: meta.openMode,
    open_trigger: 'stored',
  });
}

export function trackEmoteChestOpenSummary(
  track: Track,
  summary: { channelID?: string; chestOpenSessionID: string; dupeCount: number; emote: TrackedEmote },
): void {
  track('emote_chest_open_summary', {
    channel_id: summary.channelID ?? '',
    chest_open_session_id: summary.chestOpenSessionID,
    dupe_count: summary.dupeCount,
    ...emoteFields(summary.emote),
  });
}

interface CollectionEvent {
  action: EmoteCollectionAction;
  channelID?: string;
  chestOpenSessionID?: string;
  source: CollectionOpenSource;
  collectionSessionID: string;
  progress: { unlocked: number; total: number };
  sourceLocation: string;
}

export function trackEmoteCollectionClient(track: Track, event: CollectionEvent): void {
  track('emote_chests_collection_client', {
    action: event.action,
    channel_id: event.channelID ?? '',
    chest_open_session_id: event.chestOpenSessionID ?? '',
    collection_open_source: event.source,
    collection_session_id: event.collectionSessionID,
    progress_bar_total: event.progress.total,
    progress_bar_unlocked: event.progress.unlocked,
    source_location: event.sourceLocation,
  });
}

interface ChestShareImpression {
  channelID?: string;
  openerUserID: string;
  messageID: string;
  impressionID: string;
  isOpener: boolean;
  emotes: readonly TrackedEmote[];
}

/** Reports a chest-share line in chat: one event for each of its emotes. */
export function trackChestNotificationImpression(track: Track, line: ChestShareImpression): void {
  line.emotes.forEach((emote, index) => {
    track('emote_chest_open_chat_notification_impression', {
      asset_type: '',
      channel_id: line.channelID ?? '',
      ...emoteFields(emote),
      emote_index: index,
      impression_id: line.impressionID,
      impression_location: 'chat_feed',
      is_opener: line.isOpener,
      message_id: line.messageID,
      opener_user_id: line.openerUserID,
    });
  });
}
