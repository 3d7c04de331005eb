import { emoteSetId, type World, type WorldEmote, type WorldUser } from '../../world';
import type { Listing, Promotion } from '../commerce';
import { promotionFor } from './promotions';
import { DAY_MS, subscriptionOf, subscriptionSku, TIERS, type Tier } from './state';

const TIER_CENTS: Record<Tier, number> = { 1000: 649, 2000: 1299, 3000: 3199 };
const MULTI_MONTH_PERCENT: Record<number, number> = { 3: 10, 6: 15 };

/** The channel with promotions, the one whose website is cheaper than the store, and the one that sells no gifts. */
const PROMOTED = 'orla';
export const CHEAPER_ON_WEB = 'pax';
const WITHOUT_GIFTS = 'river_otis';
/** No partners: one streams upright, and the others have a discount in the feed. */
const OTHER_SELLERS = ['juniper', 'marlow', 'sol'];

export const sellingChannels = (world: World): WorldUser[] => world.channels().filter(sellsSubscriptions);

/** Partners sell subscriptions, and so does who streams for subscribers. */
export const sellsSubscriptions = ({ isPartner, isSubscribersOnly, login }: WorldUser): boolean =>
  isPartner === true || isSubscribersOnly === true || OTHER_SELLERS.includes(login);

export const sellsGifts = (channel: WorldUser): boolean =>
  sellsSubscriptions(channel) && channel.login !== WITHOUT_GIFTS;

export const tierName = (tier: Tier): string => `Tier ${TIERS.indexOf(tier) + 1}`;

/** The product's name in the website's addresses. */
export const productName = ({ login }: WorldUser, tier: Tier): string =>
  tier === '1000' ? login : `${login}_${tier}`;

/** The emotes that this tier adds to those below it. */
export const emotesOfTier = (world: World, channel: WorldUser, tier: Tier): WorldEmote[] =>
  world.emotes.filter(({ setID }) => setID === emoteSetId(channel, tier));

export const MODIFIERS: Record<Tier, string[]> = {
  1000: [],
  2000: ['GR', 'UP'],
  3000: ['GR', 'UP', 'FL', 'CR'],
};

/** Gives each higher tier an emote of its own. */
export function seedTierEmotes(world: World): void {
  for (const channel of sellingChannels(world)) {
    const [model] = emotesOfTier(world, channel, '1000');
    if (!model) continue;
    const prefix = /^[^A-Z]*/.exec(model.token)?.[0] ?? channel.login;
    for (const [tier, word, level] of [
      ['2000', 'Silver', 2],
      ['3000', 'Golden', 3],
    ] as const) {
      const own = { id: `${channel.id}${tier}`, setID: emoteSetId(channel, tier), token: prefix + word };
      world.emotes.push({ ...model, ...own, subscriptionTier: `TIER_${level}` });
    }
  }
}

function centsOf(channel: WorldUser, platform: string, tier: Tier): number {
  const isCheaper = platform === 'WEB' && channel.login === CHEAPER_ON_WEB;
  return isCheaper ? Math.round((TIER_CENTS[tier] * 499) / 649) : TIER_CENTS[tier];
}

/** When a sale ends: at the second midnight from now, so that a countdown always has hours to run. */
export const saleEnd = (now: number): string =>
  new Date((Math.floor(now / DAY_MS) + 2) * DAY_MS).toISOString();

const bannerPromotion = (world: World, filter: string, percent: number): Promotion => ({
  percent,
  filter,
  endAt: saleEnd(world.now()),
});

export interface Shelf {
  world: World;
  channel: WorldUser;
  platform: string;
  buyer: WorldUser | null;
}

export interface SubscriptionListing extends Listing {
  channel: WorldUser;
  tier: Tier;
}

function listingOn({ channel, platform }: Shelf, tier: Tier, name: string, sku: string) {
  return {
    id: `${channel.id}-${name}-${platform}`,
    platform,
    channel,
    tier,
    ...(platform === 'ANDROID' && { sku }),
  };
}

export function subscriptionListings(shelf: Shelf, tier: Tier): SubscriptionListing[] {
  const { world, channel, platform, buyer } = shelf;
  const isWelcomed = tier === '1000' && platform !== 'WEB' && !subscriptionOf(world, buyer, channel);
  const standing = channel.login === PROMOTED ? bannerPromotion(world, 'CHAMBER_FPSO', 25) : undefined;
  return (tier === '1000' ? [1, 3, 6] : [1]).map((months) => {
    const percent = channel.login === PROMOTED && platform !== 'WEB' && MULTI_MONTH_PERCENT[months];
    const welcome = isWelcomed && months === 1 ? promotionFor(shelf, 'subscription', standing) : undefined;
    return {
      ...listingOn(shelf, tier, `${tier}-${months}m`, subscriptionSku(channel, tier, months)),
      cents: centsOf(channel, platform, tier) * months,
      months,
      promotion: percent ? { percent } : welcome,
    };
  });
}

function giftListing(shelf: Shelf, name: string, min: number, max: number): SubscriptionListing {
  return {
    ...listingOn(shelf, '1000', name, `${name}.${shelf.channel.login}`),
    cents: centsOf(shelf.channel, shelf.platform, '1000') * min,
    quantity: { min, max },
  };
}

export const singleGiftListings = (shelf: Shelf): SubscriptionListing[] =>
  sellsGifts(shelf.channel) ? [giftListing(shelf, 'gift', 1, 1)] : [];

export const liveFollowersListing = (shelf: Shelf): SubscriptionListing => ({
  ...giftListing(shelf, 'gift-live', 1, 100),
  tags: { gift_to_live_followers: 'true' },
});

/** The website sells any number. The store sells up to 100 by the piece, and fixed bundles beside that. */
export function communityGiftListings(shelf: Shelf): SubscriptionListing[] {
  const { world, channel, platform } = shelf;
  if (!sellsGifts(channel)) return [];
  if (platform === 'WEB') {
    const bulk =
      channel.login === CHEAPER_ON_WEB ? { percent: 20, quantity: { min: 10, max: 150 } } : undefined;
    return [{ ...giftListing(shelf, 'gifts', 1, 150), promotion: bulk }];
  }
  // A lively world's flags announce a site-wide gift sale.
  const sitewide = world.isLively ? bannerPromotion(world, 'EXPIRING_GIFT', 20) : undefined;
  const standing = channel.login === PROMOTED ? bannerPromotion(world, 'CREATOR_LED', 20) : sitewide;
  const promotion = promotionFor(shelf, 'gift', standing) ?? sitewide;
  return [
    giftListing(shelf, 'gifts', 1, 100),
    giftListing(shelf, 'gifts-150', 150, 150),
    ...(promotion ? [{ ...giftListing(shelf, 'gifts-10', 10, 10), promotion }] : []),
  ];
}
