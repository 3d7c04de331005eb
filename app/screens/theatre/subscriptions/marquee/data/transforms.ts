/*
 * Turns the marquee query's response into plain values that the pages can draw. One path builds
 * the channel's data (name, avatar, colour, badges, emotes) and the other builds a summary for
 * each of the three tiers; both read the same products. Missing fields get defaults here, and list
 * entries without an id or an image are dropped. The functions keep no state, so a caller can
 * memoise them on their arguments.
 */
import { type TierNumber, tierNumberFromString } from '#app/commerce/subscriptions';
import { inlineEmoteScale, makeEmoteURL } from '#app/emotes';
import type { MarqueeResponse } from './query';

const DEFAULT_BRAND_COLOR = '#9147FF';
/** Versions from here on are the badges of higher tiers, not months. */
const FIRST_TIER_BADGE_VERSION = 2000;
const MAX_EMOTE_CARDS = 4;
/**
 * Zero-based positions, so these are the second and third cards.
 */
const MODIFIED_CARDS = [1, 2];

export interface MarqueeBadge {
  tier: number;
  imageUrl: string;
  monthRequirement: number;
}

export interface MarqueeEmote {
  id: string;
  token: string;
  imageUrl: string;
}

export interface MarqueeData {
  channelName: string | null;
  /** The channel's avatar; empty when it has none. */
  avatarUrl: string;
  brandColor: string;
  /** The subscriber badges to show: none, or exactly three. */
  badges: MarqueeBadge[];
  emotes: MarqueeEmote[];
}

export interface MarqueeEmoteCard {
  url: string;
  /** The emote without a modifier. */
  fallbackUrl: string;
}

export interface TierMarqueeData {
  numEmotes: number;
  numModifiers: number;
  emoteCards: MarqueeEmoteCard[];
  hasGifs: boolean;
}

/**
 * One object stands for each tier without a product, so it must not be mutated.
 */
const EMPTY_TIER: TierMarqueeData = { numEmotes: 0, numModifiers: 0, emoteCards: [], hasGifs: false };

const emoteUrl = (id: string, pixelRatio: number) => makeEmoteURL(id, inlineEmoteScale(pixelRatio));

/**
 * Gives three badges or none: with badges for 3 and 6 months only, the result is 3, 6, 6.
 */
function firstThreeBadges(response: MarqueeResponse, pixelRatio: number): MarqueeBadge[] {
  const [first, second, third] = (response.user?.broadcastBadges ?? [])
    .flatMap(({ setID, version, image1x, image2x, image4x }) => {
      // A missing or non-numeric version parses to NaN. NaN fails the comparison below, so such a
      // badge is dropped and never reaches the sort.
      const months = Number.parseInt(version ?? '', 10);
      // Picks the sharpest image the screen can use and falls back to smaller ones: at a ratio of
      // 3 without a 4x image, the 2x image is taken.
      const imageUrl = (pixelRatio > 2 && image4x) || (pixelRatio > 1 && image2x) || image1x;
      const isShown = setID === 'subscriber' && months < FIRST_TIER_BADGE_VERSION;
      return isShown && imageUrl ? [{ tier: months, imageUrl, monthRequirement: months }] : [];
    })
    .sort((a, b) => a.monthRequirement - b.monthRequirement);
  return first ? [first, second ?? first, third ?? second ?? first] : [];
}

export function transformMarqueeData(
  response: MarqueeResponse | undefined,
  pixelRatio: number,
): MarqueeData | null {
  // Null means that there is no channel to show, which callers can tell apart from a channel with
  // empty fields.
  if (!response?.user) return null;
  const { displayName, profileImageURL, primaryColorHex, subscriptionProducts } = response.user;
  return {
    channelName: displayName ?? null,
    avatarUrl: profileImageURL ?? '',
    brandColor: primaryColorHex ? primaryColorHex.replace(/^#?/, '#') : DEFAULT_BRAND_COLOR,
    badges: firstThreeBadges(response, pixelRatio),
    emotes: (subscriptionProducts ?? [])
      .flatMap((product) => product?.emotes ?? [])
      .flatMap((emote) =>
        emote?.id && emote.token
          ? [{ id: emote.id, token: emote.token, imageUrl: emoteUrl(emote.id, pixelRatio) }]
          : [],
      ),
  };
}

/** The first four emotes. The middle two show off the tier's first modifier. */
export const buildMarqueeEmoteCards = (
  emoteIds: readonly string[],
  [modifier]: readonly string[],
  pixelRatio: number,
): MarqueeEmoteCard[] =>
  emoteIds.slice(0, MAX_EMOTE_CARDS).map((id, index) => ({
    url: emoteUrl(modifier && MODIFIED_CARDS.includes(index) ? `${id}_${modifier}` : id, pixelRatio),
    fallbackUrl: emoteUrl(id, pixelRatio),
  }));

export function transformTierMarqueeData(
  response: MarqueeResponse | undefined,
  gifsPermitted: boolean,
  pixelRatio: number,
): Record<TierNumber, TierMarqueeData> {
  // Starting with all three keys lets callers index by tier without a check. The loop replaces
  // entries and leaves the shared empty object untouched.
  const tiers = { 1: EMPTY_TIER, 2: EMPTY_TIER, 3: EMPTY_TIER };
  for (const product of response?.user?.subscriptionProducts ?? []) {
    const tier = tierNumberFromString(product?.tier);
    // A product whose tier isn't recognised is skipped. If two products have the same tier, the
    // later one wins.
    if (!product || !tier) continue;
    const [emotes, modifiers] = [product.emotes ?? [], product.emoteModifiers ?? []];
    // The counts cover the whole lists, while the cards stop at four. With emotes a to e and a
    // first modifier X, numEmotes is 5 and the cards show a, b_X, c_X and d.
    tiers[tier] = {
      numEmotes: emotes.length,
      numModifiers: modifiers.length,
      emoteCards: buildMarqueeEmoteCards(
        emotes.flatMap((emote) => emote?.id || []),
        modifiers.flatMap((modifier) => modifier?.code || []),
        pixelRatio,
      ),
      hasGifs: gifsPermitted && product.hasGifs === true,
    };
  }
  return tiers;
}
