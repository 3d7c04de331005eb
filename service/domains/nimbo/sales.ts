import type { World, WorldUser } from '../../world';
import { type Listing, type Order, type Seller, toOffer } from '../commerce';
import { creditDrops } from '../drops';
import { isMember, type OfferKind, offerKindFor, setMember, stateOf, TRIAL_FILTERS } from './membership';

const DAY_MS = 86_400_000;
const TRIAL_DAYS: Partial<Record<OfferKind, number>> = { trial: 7, 'long-trial': 30 };

export function listingFor(world: World, platform: string, buyer: WorldUser | null): Listing {
  const kind = offerKindFor(world, buyer);
  const filter = TRIAL_FILTERS[kind];
  const discount = { percent: 25, endAt: new Date(world.now() + 5 * DAY_MS).toISOString() };
  return {
    id: `nimbo-${platform.toLowerCase()}-${kind}`,
    platform,
    sku: platform === 'WEB' ? undefined : 'nimbo.monthly',
    cents: platform === 'WEB' ? 1099 : 1299,
    months: 1,
    trialDays: TRIAL_DAYS[kind],
    promotion: filter ? { percent: 100, filter } : kind === 'discount' ? discount : undefined,
    isEligible: kind !== 'ineligible',
    tags: { interval: '1' },
  };
}

export function orderOf(listing: Listing, buyer: WorldUser): Order {
  if (isMember(buyer)) throw new Error('You have Nimbo already.');
  if (listing.isEligible === false) throw new Error('There is no such offer.');
  return {
    title: listing.trialDays ? `Nimbo, free for ${listing.trialDays} days` : 'Nimbo',
    listing,
    fulfil(service) {
      if (listing.trialDays) stateOf(service.world).trialUsers.add(buyer);
      setMember(buyer, true);
      creditDrops(service, buyer, undefined, { type: 'NIMBO', amount: 1 });
    },
  };
}

export const nimboSeller: Seller = {
  listings: (world, buyer) => [listingFor(world, 'ANDROID', buyer)],
  order: (_purchase, listing, buyer) => orderOf(listing, buyer),
};

export const productFor = (world: World, viewer: WorldUser | null) => ({
  id: 'nimbo',
  name: 'nimbo',
  self: { benefit: isMember(viewer) ? { id: `${viewer?.id}-nimbo` } : null },
  offersFor: (platform: string) => [toOffer(listingFor(world, platform, viewer))],
});
