/*
 * Answers the GraphQL fields about a channel's subscription products, the viewer's own
 * subscription and the Aurix credit, and handles the spending of that credit. `productOf` makes
 * the product object, and later field resolvers read `owner` and `tier` back from it to build a
 * shelf for the catalogue. Subscription state is read afresh on each call, so the mutation can
 * return the benefit that it has just booked.
 */
import { randomUUID } from 'node:crypto';
import type { GraphQLRequest, Resolver, Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { addMonths, book, type Listing, previewPriceOf, toOffer } from '../commerce';
import { subscribe } from './actions';
import {
  CHEAPER_ON_WEB,
  communityGiftListings,
  emotesOfTier,
  liveFollowersListing,
  MODIFIERS,
  productName,
  type Shelf,
  sellsGifts,
  sellsSubscriptions,
  singleGiftListings,
  subscriptionListings,
} from './catalogue';
import { aurixOf, DAY_MS, renews, setAurix, subscriptionOf, TIERS, type Tier } from './state';

/**
 * Serves both as the quoted number of gifts and as the factor for the total, and must stay within
 * the listing's range of 1 to 100.
 */
const LIVE_FOLLOWERS = 23;

const productOf = (world: World, owner: WorldUser, tier: Tier) => ({
  id: `${owner.id}-${tier}`,
  tier,
  owner,
  name: productName(owner, tier),
  url: `/subs/${owner.login}`,
  hasGifs: tier !== '1000',
  emotes: emotesOfTier(world, owner, tier),
  emoteModifiers: MODIFIERS[tier].map((code) => ({ code })),
  self: { canGiftInChannel: sellsGifts(owner) },
  // A function and not a list, because the platform arrives only as an argument of the `offers`
  // field, and the price and promotions depend on it and on the buyer.
  offersFor: (platform: string, buyer: WorldUser | null) =>
    subscriptionListings({ world, channel: owner, platform, buyer }, tier).map(toOffer),
});

/**
 * Null when there is no viewer or no current subscription. The stored fields are spread first, so
 * that the values named after them win.
 */
function benefitOf({ world, viewer }: GraphQLRequest, channel: WorldUser) {
  const held = subscriptionOf(world, viewer, channel);
  if (!held) return null;
  // A subscription may leave these flags out, so they are filled in as false for the response.
  const { isGift = false, purchasedWithAurix = false, isDNRd = false } = held;
  const date = new Date(held.paidUntil).toISOString();
  return {
    ...held,
    id: `${viewer?.id}-${channel.id}`,
    thirdPartySKU: held.sku,
    purchasedWithAurix,
    isDNRd,
    gift: { isGift },
    renewsAt: renews(held) ? date : null,
    endsAt: date,
    product: productOf(world, channel, held.tier),
  };
}

/**
 * Wraps a function of a shelf as a resolver: channel and tier come from the parent product, the
 * platform from the field's arguments, and the buyer from the request.
 */
const onShelf =
  (resolve: (shelf: Shelf, tier: Tier) => unknown): Resolver =>
  ({ owner, tier }, { platform }, { world, viewer }) =>
    resolve({ world, channel: owner, platform, buyer: viewer }, tier);

const toGift = (listing: Listing) => ({ offer: toOffer(listing) });

export const resolvers: Resolvers = {
  User: {
    subscriptionProducts(channel: WorldUser, _args, { world }) {
      if (!sellsSubscriptions(channel)) return [];
      const products = TIERS.map((tier) => productOf(world, channel, tier));
      // A withdrawn product stays in the list as null.
      return channel.login === CHEAPER_ON_WEB ? [...products, null] : products;
    },
    // Tells viewers only about their own connection, and answers null for anyone else.
    accountConnections: (user: WorldUser, _args, { world, viewer }) =>
      user === viewer ? { hasConnectedOrvane: aurixOf(world, user) !== 'not-connected' } : null,
  },
  Channel: { isGiftToLiveFollowersEnabled: ({ isPartner }: WorldUser) => isPartner === true },
  SubscriptionProduct: {
    // Each product lists its own, because not every product is a channel's.
    offers: (product, { platform }, { viewer }) => product.offersFor(platform, viewer),
    gifting: onShelf((shelf, tier) =>
      tier === '1000'
        ? {
            standard: singleGiftListings(shelf).map(toGift),
            community: communityGiftListings(shelf).map(toGift),
          }
        : { standard: [], community: [] },
    ),
    giftToLiveFollowersSKU: onShelf((shelf, tier) => {
      const { channel, platform } = shelf;
      // This offer exists only for tier 1 on IOS, while the channel is live and sells gifts.
      if (tier !== '1000' || platform !== 'IOS' || !channel.stream || !sellsGifts(channel)) return null;
      // The listing is priced for its minimum of one gift, so the total is a plain multiple: 649
      // cents times 23 gives 14927.
      const listing = liveFollowersListing(shelf);
      return {
        quantity: LIVE_FOLLOWERS,
        communityGiftOffer: toOffer(listing),
        checkoutPriceSummary: previewPriceOf(listing.cents * LIVE_FOLLOWERS),
      };
    }),
  },
  UserSelfConnection: {
    // The connection's `user` is the channel here, and the subscriber is the viewer of the
    // request.
    subscriptionBenefit: ({ user }, _args, request) => benefitOf(request, user),
    canAurixSubscribe: (_self, _args, { world, viewer }) => aurixOf(world, viewer) === 'available',
    // `hasAurix` stays true once the credit is used, so the renewal date, 12 days ahead, still
    // shows then.
    aurixSubCreditBenefit: (_self, _args, { world, viewer }) =>
      viewer?.hasAurix
        ? { renewalDate: new Date(world.now() + 12 * DAY_MS).toISOString(), willRenew: true }
        : null,
  },
  Mutation: {
    // Each refusal is returned as a code in the result and not thrown. The identity check comes
    // first, so a mismatched user learns nothing about the channel or the credit.
    spendSubscriptionCredit(_source, { input }, request) {
      const { service, world, viewer } = request;
      const channel = world.users.get(input.broadcasterID);
      const refuse = (code: string) => ({ error: { code } });
      if (!viewer || viewer.id !== input.userID) return refuse('UNAUTHORIZED');
      if (!channel || !sellsSubscriptions(channel)) return refuse('CHANNEL_INELIGIBLE');
      if (aurixOf(world, viewer) !== 'available') return refuse('UNABLE_TO_SPEND');
      // Any current subscription refuses the credit, even a gift, which `subscriptionOrder` would
      // let a buyer continue.
      if (subscriptionOf(world, viewer, channel)) return refuse('ALREADY_SUBSCRIBED');
      book(service, { receipt: randomUUID(), buyer: viewer, via: 'aurix', price: '1 credit' }, () => ({
        title: `${channel.displayName}: Tier 1, 1 month`,
        fulfil() {
          setAurix(world, viewer, 'used');
          const paidUntil = addMonths(world.now(), 1);
          // `purchasedWithAurix` makes `renews` false, so this subscription ends at `paidUntil`
          // after one month.
          subscribe(service, viewer, channel, {
            tier: '1000',
            platform: 'WEB',
            purchasedWithAurix: true,
            paidUntil,
          });
        },
      }));
      // Read back from the state, so it is null unless the booking has been fulfilled by this
      // point.
      return { subscriptionBenefit: benefitOf(request, channel) };
    },
  },
};
