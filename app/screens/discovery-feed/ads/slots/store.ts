import { createStore, type StoreApi } from 'zustand/vanilla';
import { clock } from '#app/platform';
import { type FeedAdBid, type FeedAdFormat, type FeedAdPlacementType, isVideoAdBid } from '../model';

/** A place in the feed that the server has reserved for an ad. */
export interface FeedAdSlot {
  type: 'Initialized' | 'RequestingAd' | 'AdFilled' | 'NoAdReturned';
  adPlacementId: string;
  adSessionId: string;
  adType: FeedAdPlacementType;
  requestStartTime?: number;
  bid?: FeedAdBid;
  bidFormat?: FeedAdFormat;
  /** Why the slot has no ad. */
  error?: string;
  viewCount?: number;
  /** Whether the ad session's impression was counted, perhaps by a slot from before a reset. */
  impressed?: true;
  playbackCompleted?: true;
  creativeReady?: true;
}

export interface FeedAdItem {
  id: string;
  adSessionID: string;
  adType: FeedAdPlacementType;
}

/** The feed's ad slots. Every action ignores a placement id that has no slot. */
export interface FeedAdState {
  /** The slots by placement id, in the order of detection. */
  slots: ReadonlyMap<string, FeedAdSlot>;
  currentInFlight: string | null;
  /** The creative id of the latest ad. `reset` keeps it. */
  lastCreativeId: string | null;

  detectSlots(items: readonly FeedAdItem[]): void;
  markRequesting(placementId: string): void;
  markFilled(placementId: string, bid: FeedAdBid, format: FeedAdFormat): void;
  markFailed(placementId: string, error: string): void;
  /** Like `markFailed`, but a slot that has ended keeps its first error. */
  removeSlot(placementId: string, error: string): void;
  incrementViewCount(placementId: string): void;
  markImpressed(placementId: string): void;
  markPlaybackCompleted(placementId: string): void;
  /** Marks a slot's ad as ready to play. A positive duration replaces the rounded one of a video bid. */
  markCreativeReady(placementId: string, durationSeconds?: number): void;
  reset(): void;
  findNextInitialized(): string | null;
}

export type FeedAdStore = StoreApi<FeedAdState>;

export const isAdFilled = (slot: FeedAdSlot | undefined): boolean => slot?.type === 'AdFilled';

export function createFeedAdStore(): FeedAdStore {
  // The sessions whose impression was counted. A change of tab resets the slots, but the same rows come back later.
  const countedAdSessions = new Set<string>();

  return createStore<FeedAdState>()((set, get) => {
    const slotOf = (id: string) => get().slots.get(id);

    function patch(id: string, changes: Partial<FeedAdSlot>, more?: Partial<FeedAdState>): void {
      const slot = slotOf(id);
      if (slot) set({ ...more, slots: new Map(get().slots).set(id, { ...slot, ...changes }) });
    }

    function settle(id: string, changes: Partial<FeedAdSlot>, more?: Partial<FeedAdState>): void {
      patch(id, changes, { ...more, ...(get().currentInFlight === id && { currentInFlight: null }) });
    }

    return {
      slots: new Map(),
      currentInFlight: null,
      lastCreativeId: null,

      detectSlots(items) {
        const slots = new Map(get().slots);
        for (const { id, adSessionID, adType } of items) {
          if (slots.has(id)) continue;
          slots.set(id, {
            type: 'Initialized',
            adPlacementId: id,
            adSessionId: adSessionID,
            adType,
            ...(countedAdSessions.has(adSessionID) && { impressed: true }),
          });
        }
        if (slots.size > get().slots.size) set({ slots });
      },
      markRequesting(id) {
        if (slotOf(id)?.type !== 'Initialized') return;
        patch(id, { type: 'RequestingAd', requestStartTime: clock().now() }, { currentInFlight: id });
      },
      markFilled(id, bid, bidFormat) {
        const creativeId =
          slotOf(id)?.type === 'RequestingAd' && (isVideoAdBid(bid) ? bid.creativeId : bid.crid);
        settle(
          id,
          { type: 'AdFilled', bid, bidFormat },
          { lastCreativeId: creativeId || get().lastCreativeId },
        );
      },
      markFailed: (id, error) => settle(id, { type: 'NoAdReturned', error }),
      removeSlot(id, error) {
        if (slotOf(id)?.type !== 'NoAdReturned') get().markFailed(id, error);
      },
      incrementViewCount: (id) => patch(id, { viewCount: (slotOf(id)?.viewCount ?? 0) + 1 }),
      markImpressed(id) {
        const slot = slotOf(id);
        if (!slot || slot.impressed) return;
        if (slot.adSessionId) countedAdSessions.add(slot.adSessionId);
        patch(id, { impressed: true });
      },
      markPlaybackCompleted(id) {
        if (!slotOf(id)?.playbackCompleted) patch(id, { playbackCompleted: true });
      },
      markCreativeReady(id, durationSeconds = 0) {
        const bid = slotOf(id)?.bid;
        const takesDuration = durationSeconds > 0 && bid && isVideoAdBid(bid);
        patch(id, { creativeReady: true, ...(takesDuration && { bid: { ...bid, durationSeconds } }) });
      },
      reset: () => set({ slots: new Map(), currentInFlight: null }),
      findNextInitialized: () =>
        [...get().slots.values()].find(({ type }) => type === 'Initialized')?.adPlacementId ?? null,
    };
  });
}
