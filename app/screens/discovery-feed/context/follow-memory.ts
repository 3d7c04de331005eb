import { clock, createListeners } from '#app/platform';

/** Follow changes made in the feed, by channel id. The feed's edges are snapshots and don't show them. */
export interface FollowMemory {
  get(channelId: string): boolean | undefined;
  set(channelId: string, isFollowing: boolean): void;
  /** Takes over what a new edge says of a channel whose follow state is known, if that is surely newer. */
  renew(channelId: string, isFollowing: boolean): void;
  subscribe(listener: (channelId: string, isFollowing: boolean) => void): () => void;
  /** The channels whose follow state has been requested since the cards were hidden. */
  readonly requested: Set<string>;
}

/** Longer than a change and a page of the feed take together. */
const SURELY_OLDER_MS = 60_000;

export function createFollowMemory(): FollowMemory {
  const follows = new Map<string, { isFollowing: boolean; knownAt: number }>();
  const listeners = createListeners<[channelId: string, isFollowing: boolean]>();
  function set(channelId: string, isFollowing: boolean): void {
    follows.set(channelId, { isFollowing, knownAt: clock().now() });
    listeners.notify(channelId, isFollowing);
  }
  return {
    requested: new Set(),
    get: (channelId) => follows.get(channelId)?.isFollowing,
    set,
    renew(channelId, isFollowing) {
      const known = follows.get(channelId);
      if (!known || known.isFollowing === isFollowing) return;
      if (clock().now() - known.knownAt > SURELY_OLDER_MS) set(channelId, isFollowing);
    },
    subscribe(listener) {
      const subscription = listeners.add(listener);
      return () => subscription.remove();
    },
  };
}
