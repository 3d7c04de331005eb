import type { World, WorldStream, WorldUser } from '../world';
import { FRAGMENT_SECONDS, type Scene, type SourceGroup, sceneOf } from './catalogue';

export interface AdBreak {
  /** Seconds of the broadcast, at a fragment's edge. */
  from: number;
  seconds: number;
  ads: number;
  rollType: string;
}

/** One live broadcast as the playlists see it. It can be read for a while after it has ended. */
export interface Broadcast {
  id: string;
  login: string;
  startedAt: number;
  endedAt?: number;
  groups: readonly SourceGroup[];
  adBreaks: AdBreak[];
}

const groupsOf = ({ width, height, isDualFormat }: WorldStream): readonly SourceGroup[] =>
  isDualFormat ? ['landscape', 'portrait'] : [width < height ? 'portrait' : 'landscape'];

export function createBroadcasts(world: World) {
  const broadcasts = new Map<string, Broadcast>();

  function of(channel: WorldUser | null): Broadcast | null {
    if (!channel?.stream) return null;
    const { id, createdAt } = channel.stream;
    const broadcast = broadcasts.get(id) ?? {
      id,
      login: channel.login,
      startedAt: Date.parse(createdAt),
      groups: groupsOf(channel.stream),
      adBreaks: [],
    };
    broadcasts.set(id, broadcast);
    return broadcast;
  }

  world.onStreamChange(({ login }, change) => {
    if (change !== 'down') return;
    for (const broadcast of broadcasts.values()) {
      if (broadcast.login === login) broadcast.endedAt ??= world.now();
    }
  });

  return { of, byId: (id: string) => broadcasts.get(id) ?? null };
}

/** How many fragments are complete. */
export const fragmentCount = ({ startedAt, endedAt }: Broadcast, now: number): number =>
  Math.floor(((endedAt ?? now) - startedAt) / 1000 / FRAGMENT_SECONDS);

export function sceneAt({ login, adBreaks }: Broadcast, second: number): Scene {
  const isAd = adBreaks.some(({ from, seconds }) => second >= from && second < from + seconds);
  return isAd ? 'ad' : sceneOf(login);
}
