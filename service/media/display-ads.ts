import type { World, WorldUser } from '../world';
import { type Broadcast, broadcastsOf, type DisplayAdOffer, nextFragmentSecond } from './broadcast';

/** Puts an opportunity for display ads into a stream, at its next fragment. */
export function offerDisplayAds(world: World, channel: WorldUser, offer: Omit<DisplayAdOffer, 'from'>): void {
  const broadcast = broadcastsOf(world).of(channel);
  if (!broadcast) throw new Error(`"${channel.login}" isn't live`);
  broadcast.displayAds.push({ ...offer, from: nextFragmentSecond(broadcast, world.now()) });
}

/** The playlist's tags for the opportunities that reach past `since`, in seconds of the broadcast. */
export const displayAdCues = ({ id, startedAt, displayAds }: Broadcast, since: number): string[] =>
  displayAds.flatMap(({ from, seconds, count, decision }) => {
    if (from + seconds < since) return [];
    const session = `display-${id}-${from}`;
    const attributes = [
      `ID="${session}"`,
      'CLASS="vexora-maf-ad"',
      `START-DATE="${new Date(startedAt + from * 1000).toISOString()}"`,
      `PLANNED-DURATION=${seconds}`,
      `X-VXR-MAF-AD-AD-SESSION-ID="${session}"`,
      `X-VXR-MAF-AD-COMMERCIAL-ID="commercial-${session}"`,
      `X-VXR-MAF-AD-RADS-TOKEN="token-${session}"`,
      `X-VXR-MAF-AD-DECISION="${decision}"`,
      `X-VXR-MAF-AD-SDA-SEQUENCE-LENGTH=${count}`,
    ];
    return `#EXT-X-DATERANGE:${attributes.join()}`;
  });
