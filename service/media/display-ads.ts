import { randomUUID } from 'node:crypto';
import type { World, WorldUser } from '../world';
import { type Broadcast, broadcastsOf, type DisplayAdOffer, nextFragmentSecond } from './broadcast';

/** Puts an opportunity for display ads into a stream, at its next fragment. */
export function offerDisplayAds(
  world: World,
  channel: WorldUser,
  offer: Omit<DisplayAdOffer, 'from' | 'sessionId'>,
): void {
  const broadcast = broadcastsOf(world).of(channel);
  if (!broadcast) throw new Error(`"${channel.login}" isn't live`);
  const from = nextFragmentSecond(broadcast, world.now());
  broadcast.displayAds.push({ ...offer, from, sessionId: randomUUID() });
}

/** The playlist's tags for the opportunities that reach past `since`, in seconds of the broadcast. */
export const displayAdCues = ({ startedAt, displayAds }: Broadcast, since: number): string[] =>
  displayAds.flatMap(({ sessionId, from, seconds, count, decision }) => {
    if (from + seconds < since) return [];
    const attributes = [
      `ID="${sessionId}"`,
      'CLASS="vexora-maf-ad"',
      `START-DATE="${new Date(startedAt + from * 1000).toISOString()}"`,
      `PLANNED-DURATION=${seconds}`,
      `X-VXR-MAF-AD-AD-SESSION-ID="${sessionId}"`,
      `X-VXR-MAF-AD-COMMERCIAL-ID="commercial-${sessionId}"`,
      `X-VXR-MAF-AD-RADS-TOKEN="token-${sessionId}"`,
      `X-VXR-MAF-AD-DECISION="${decision}"`,
      `X-VXR-MAF-AD-SDA-SEQUENCE-LENGTH=${count}`,
    ];
    return `#EXT-X-DATERANGE:${attributes.join()}`;
  });
