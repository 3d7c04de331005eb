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
  /** Whether the ad's impression was counted. */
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
  /**
   * Forgets the slots. Those whose ad session is still loaded keep the ad that they have, or wait for: the viewer finds it
   * there on return.
   */
  reset(isLoaded?: (adSessionId: string) => boolean): void;
  findNextInitialized(): string | null;
}

export type FeedAdStore = StoreApi<FeedAdState>;

export const isAdFilled = (slot: FeedAdSlot | undefined): boolean => slot?.type === 'AdFilled';

const creativeIdOf = (bid: FeedAdBid | undefined): string | undefined =>
  bid && (isVideoAdBid(bid) ? bid.creativeId : bid.crid);

/** Names an ad: the server can fill the same ad session with another one later. */
const adKeyOf = (slot: FeedAdSlot, bid = slot.bid): string => `${slot.adSessionId} ${creativeIdOf(bid)}`;

export function createFeedAdStore(): FeedAdStore {
  // The ads whose impression was counted. The server may send a row again, after its slot is gone.
  const counted = new Set<string>();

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
        let hasNew = false;
        for (const { id, adSessionID, adType } of items) {
          if (slots.get(id)?.adSessionId === adSessionID) continue;
          slots.set(id, { type: 'Initialized', adPlacementId: id, adSessionId: adSessionID, adType });
          hasNew = true;
        }
        if (hasNew) set({ slots });
      },
      markRequesting(id) {
        if (slotOf(id)?.type !== 'Initialized') return;
        patch(id, { type: 'RequestingAd', requestStartTime: clock().now() }, { currentInFlight: id });
      },
      markFilled(id, bid, bidFormat) {
        const slot = slotOf(id);
        if (!slot) return;
        const creativeId = slot.type === 'RequestingAd' && creativeIdOf(bid);
        settle(
          id,
          { type: 'AdFilled', bid, bidFormat, impressed: counted.has(adKeyOf(slot, bid)) || undefined },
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
        if (slot.adSessionId) counted.add(adKeyOf(slot));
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
      reset(isLoaded = () => false) {
        const kept = [...get().slots].filter(
          ([, { type, adSessionId }]) =>
            (type === 'AdFilled' || type === 'RequestingAd') && isLoaded(adSessionId),
        );
        set({ slots: new Map(kept), currentInFlight: null });
      },
      findNextInitialized: () =>
        [...get().slots.values()].find(({ type }) => type === 'Initialized')?.adPlacementId ?? null,
    };
  });
}
