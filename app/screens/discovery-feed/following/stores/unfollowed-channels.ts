import { createStore, type StoreApi } from 'zustand/vanilla';

interface UnfollowedChannelsState {
  /** The channels that the tab hides, although its last responses still list them. */
  unfollowedIds: ReadonlySet<string>;
  /** The hidden channels whose unfollow is in flight. */
  pendingIds: ReadonlySet<string>;
  markUnfollowed(id: string): void;
  /** Call this when an unfollow has succeeded. The channel stays hidden. */
  settle(id: string): void;
  /** Call this when an unfollow has failed. The channel shows again. */
  restore(id: string): void;
  settledIds(): Set<string>;
  /** Stops hiding these channels, except those that are pending. */
  clear(ids: Iterable<string>): void;
}

export type UnfollowedChannelsStore = StoreApi<UnfollowedChannelsState>;

const NO_IDS: ReadonlySet<string> = new Set();

function without(ids: ReadonlySet<string>, removed: readonly string[]): ReadonlySet<string> {
  const rest = [...ids].filter((id) => !removed.includes(id));
  return rest.length > 0 ? new Set(rest) : NO_IDS;
}

export const createUnfollowedChannelsStore = (): UnfollowedChannelsStore =>
  createStore<UnfollowedChannelsState>((set, get) => ({
    unfollowedIds: NO_IDS,
    pendingIds: NO_IDS,
    markUnfollowed(id) {
      const { unfollowedIds, pendingIds } = get();
      if (pendingIds.has(id)) return;
      set({ unfollowedIds: new Set(unfollowedIds).add(id), pendingIds: new Set(pendingIds).add(id) });
    },
    settle(id) {
      const { pendingIds } = get();
      if (pendingIds.has(id)) set({ pendingIds: without(pendingIds, [id]) });
    },
    restore(id) {
      const { unfollowedIds, pendingIds } = get();
      if (!unfollowedIds.has(id)) return;
      set({ unfollowedIds: without(unfollowedIds, [id]), pendingIds: without(pendingIds, [id]) });
    },
    settledIds: () => new Set(without(get().unfollowedIds, [...get().pendingIds])),
    clear(ids) {
      const { unfollowedIds, pendingIds } = get();
      const cleared = [...ids].filter((id) => unfollowedIds.has(id) && !pendingIds.has(id));
      if (cleared.length > 0) set({ unfollowedIds: without(unfollowedIds, cleared) });
    },
  }));
