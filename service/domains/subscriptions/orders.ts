/*
 * Turns a listing and a buyer's choices into an order with a title and a `fulfil` step that grants
 * what was bought. The checks run while the order is built, so a refused purchase throws before
 * there is anything to fulfil. The three sellers offer Android listings, and the website's pages
 * call the two order functions directly with listings of their own.
 */
import type { World, WorldUser } from '../../world';
import { addMonths, type Order, type Seller } from '../commerce';
import { ANONYMOUS_GIFTER, giveToCommunity, giveToViewer, subscribe } from './actions';
import {
  communityGiftListings,
  type Shelf,
  type SubscriptionListing,
  sellingChannels,
  singleGiftListings,
  subscriptionListings,
  tierName,
} from './catalogue';
import { subscriptionOf, TIERS } from './state';

/** Refuses a second subscription, unless it is of a higher tier or continues a gift. */
export function subscriptionOrder(world: World, buyer: WorldUser, listing: SubscriptionListing): Order {
  const { channel, tier, platform, sku, months = 1 } = listing;
  const held = subscriptionOf(world, buyer, channel);
  // Tiers are strings of equal length, so comparing them as text follows their rank. Someone with
  // a paid '2000' can buy only '3000', while someone with a gifted '2000' can buy '2000' or
  // '3000'.
  if (held && (held.isGift ? tier < held.tier : tier <= held.tier)) {
    throw new Error(`You already subscribe to ${channel.displayName}.`);
  }
  const upgrade = held && !held.isGift ? `, in place of ${tierName(held.tier)}` : '';
  return {
    title: `${channel.displayName}: ${tierName(tier)}, ${months === 1 ? '1 month' : `${months} months`}${upgrade}`,
    listing,
    // The end is counted from the moment of fulfilment, not from when the order was made.
    fulfil: (service) =>
      subscribe(service, buyer, channel, { tier, platform, sku, paidUntil: addMonths(world.now(), months) }),
  };
}

export function communityGiftOrder(
  buyer: WorldUser,
  listing: SubscriptionListing,
  count: number,
  isAnonymous = false,
): Order {
  const { channel, quantity } = listing;
  // The integer test also stops NaN, which would slip past both range comparisons. With a range of
  // 1 to 100, the counts 1 and 100 pass, while 0, 2.5 and 101 throw.
  if (!Number.isInteger(count) || !quantity || count < quantity.min || count > quantity.max) {
    throw new Error(`This offer doesn't sell ${count} gifts.`);
  }
  return {
    title: `${channel.displayName}: ${count === 1 ? '1 gift' : `${count} gifts`} to the community`,
    listing,
    count,
    fulfil: (service) => giveToCommunity(service, isAnonymous ? ANONYMOUS_GIFTER : buyer, channel, count),
  };
}

/**
 * Builds a seller's `listings` function from one that lists a single shelf. The platform is fixed,
 * so website prices and bulk offers don't appear in these sellers.
 */
const inEveryChannel =
  (listingsOn: (shelf: Shelf) => SubscriptionListing[]) => (world: World, buyer: WorldUser | null) =>
    sellingChannels(world).flatMap((channel) => listingsOn({ world, channel, buyer, platform: 'ANDROID' }));

export const subscriptionSeller: Seller<SubscriptionListing> = {
  listings: inEveryChannel((shelf) => TIERS.flatMap((tier) => subscriptionListings(shelf, tier))),
  order({ isUpgrade, oldSubSkus }, listing, buyer, world) {
    // Runs first, so that buying the same or a lower tier again is reported as an existing
    // subscription and not as a badly named upgrade.
    const order = subscriptionOrder(world, buyer, listing);
    const held = subscriptionOf(world, buyer, listing.channel);
    // Someone who holds 'sub.orla.1000.1m' must send `isUpgrade` with that SKU in `oldSubSkus`. A
    // held subscription without a SKU needs only `isUpgrade`, and a held gift needs neither.
    const replacesIt = isUpgrade && (!held?.sku || oldSubSkus?.includes(held.sku));
    if (held && !held.isGift && !replacesIt)
      throw new Error('An upgrade must name the SKU that it replaces.');
    return order;
  },
};

export const communityGiftSeller: Seller<SubscriptionListing> = {
  listings: inEveryChannel(communityGiftListings),
  // A missing quantity becomes 0, which is below each offer's minimum and is therefore refused.
  order: ({ giftQuantity = 0, isAnonymous }, listing, buyer) =>
    communityGiftOrder(buyer, listing, giftQuantity, isAnonymous),
};

export const singleGiftSeller: Seller<SubscriptionListing> = {
  listings: inEveryChannel(singleGiftListings),
  order({ recipientID = '', isAnonymous }, listing, buyer, world) {
    const { channel } = listing;
    const recipient = world.users.get(recipientID);
    // Any current subscription blocks the gift, whether it was paid for or given. The `code` on
    // the error lets the caller tell this refusal from others.
    if (!recipient || recipient === channel || subscriptionOf(world, recipient, channel)) {
      throw Object.assign(new Error('This viewer cannot be given a subscription.'), { code: 'blocked' });
    }
    return {
      title: `${channel.displayName}: a gift to ${recipient.displayName}`,
      listing,
      fulfil: (service) => giveToViewer(service, isAnonymous ? ANONYMOUS_GIFTER : buyer, channel, recipient),
    };
  },
};
