/*
 * Ties emotes to the Zibs that a viewer has cheered in a channel. Seeding gives two channels their
 * emotes with a threshold each, a cheer grants those it has just reached, and a resolver reports
 * how far the viewer still has to go. Both measure by totalOf, so the total must be up to date
 * first.
 */
import type { Resolver, ServiceContext } from '../../part';
import { requireChannel, type World, type WorldEmote, type WorldUser } from '../../world';
import { addEmote, grantEmotes } from '../emotes';
import { totalOf } from './state';

/** The Zibs that unlock each emote, by the end of its token. */
const THRESHOLDS = { Gem: 1000, Hoard: 5000 };

const setIdOf = (channel: WorldUser) => `zibs-${channel.id}`;
export const zibsEmotesOf = (world: World, channel: WorldUser) =>
  world.emotes.filter(({ setID }) => setID === setIdOf(channel));

export function seedZibsEmotes(world: World): void {
  for (const login of ['orla', 'kestrel']) {
    const owner = requireChannel(world, login);
    for (const [word, threshold] of Object.entries(THRESHOLDS)) {
      // Orla's emotes, for example, are orlaGem at 1000 and orlaHoard at 5000.
      const fields = { id: `${owner.id}-zibs-${threshold}`, setID: setIdOf(owner), token: login + word };
      addEmote(world, { ...fields, type: 'ZIBS_BADGE_TIERS', owner }).zibsThreshold = threshold;
    }
  }
}

/** Grants the emotes whose threshold the cheer just booked has passed. */
export function unlockZibsEmotes(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  zibs: number,
): void {
  const total = totalOf(service.world, user, channel);
  // Going from 950 to 1050 passes 1000, as 950 is below it and 1050 isn't. Emotes reached by
  // earlier cheers are not granted again.
  const isPassed = ({ zibsThreshold }: WorldEmote) =>
    total - zibs < Number(zibsThreshold) && Number(zibsThreshold) <= total;
  grantEmotes(service, user, zibsEmotesOf(service.world, channel).filter(isPassed));
}

export const zibsBadgeTierSummary: Resolver = (
  { zibsThreshold: threshold, owner },
  _args,
  { viewer, world },
) => {
  if (!threshold) return null;
  // With 1050 cheered, a threshold of 5000 leaves 3950 to go.
  const toGo = viewer ? Math.max(0, threshold - totalOf(world, viewer, owner)) : threshold;
  return { threshold, self: viewer && { isUnlocked: toGo === 0, numberOfZibsUntilUnlock: toGo } };
};
