import { perWorld, type World, type WorldStream, type WorldUser } from '../world';
import { FRAGMENT_SECONDS, type Scene, type SourceGroup, sceneOf } from './catalogue';

export interface AdBreak {
  /** Where the break starts, in seconds of the broadcast; always at a fragment's edge. */
  from: number;
  seconds: number;
  ads: number;
  /** How long the ads play. It is less than `seconds` when the last one ends early. */
  playedSeconds: number;
  /** Whether the ads are only heard, while the stream's own video stays on. */
  isAudio: boolean;
  hasEndCue: boolean;
  /** The attributes of one ad's cue, without their common prefix. */
  attributesOf(pod: string, position: number): Record<string, string | number>;
}

export interface DisplayAdOffer {
  sessionId: string;
  /** Where the offer starts, in seconds of the broadcast. */
  from: number;
  seconds: number;
  count: number;
  /** The token that the app hands to the ad server. */
  decision: string;
}

/** One live broadcast as the playlists see it. It can be read for a while after it has ended. */
export interface Broadcast {
  id: string;
  login: string;
  startedAt: number;
  endedAt?: number;
  groups: readonly SourceGroup[];
  adBreaks: AdBreak[];
  /** An ad break that starts when the next viewer joins. */
  preroll?: Omit<AdBreak, 'from'>;
  displayAds: DisplayAdOffer[];
}

const groupsOf = ({ width, height, isDualFormat }: WorldStream): readonly SourceGroup[] =>
  isDualFormat ? ['landscape', 'portrait'] : [width < height ? 'portrait' : 'landscape'];

function createBroadcasts(world: World) {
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
      displayAds: [],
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

export const broadcastsOf = perWorld(createBroadcasts);

/** The ads in past broadcasts, by the video's id. */
export const archivedAdsOf = perWorld(() => new Map<string, AdBreak[]>());

/** How many fragments are complete. */
export const fragmentCount = ({ startedAt, endedAt }: Broadcast, now: number): number =>
  Math.floor(((endedAt ?? now) - startedAt) / 1000 / FRAGMENT_SECONDS);

/** The second of the broadcast at which its next fragment starts. */
export const nextFragmentSecond = (broadcast: Broadcast, now: number): number =>
  fragmentCount(broadcast, now) * FRAGMENT_SECONDS;

/** A player starts this many fragments behind the newest. */
const JOIN_FRAGMENTS = 3;

/** Starts the broadcast's waiting pre-roll where a player that joins now begins. */
export function startPreroll(broadcast: Broadcast, now: number): void {
  if (!broadcast.preroll) return;
  const from = nextFragmentSecond(broadcast, now) - JOIN_FRAGMENTS * FRAGMENT_SECONDS;
  broadcast.adBreaks.push({ ...broadcast.preroll, from });
  broadcast.preroll = undefined;
}

/** Takes all ads out of a broadcast: those that play, and a waiting pre-roll. */
export function removeAds(broadcast: Broadcast): void {
  broadcast.adBreaks = [];
  broadcast.displayAds = [];
  broadcast.preroll = undefined;
}

/** The broadcast as a Nimbo member gets it. */
export const withoutAds = (broadcast: Broadcast): Broadcast => ({
  ...broadcast,
  adBreaks: [],
  displayAds: [],
});

export function sceneAt({ login, adBreaks }: Broadcast, second: number): Scene {
  const isAd = adBreaks.some(
    ({ from, playedSeconds, isAudio }) => !isAudio && second >= from && second < from + playedSeconds,
  );
  return isAd ? 'ad' : sceneOf(login);
}
