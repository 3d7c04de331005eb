/*
 * Holds who subscribes to whom and on what terms, and the state of each viewer's Aurix credit,
 * separately for each world. `World.subscriptions` decides whether a subscription exists, the
 * private details map adds its terms, and `setSubscription` changes both together. No timer ends a
 * subscription: `subscriptionOf` removes an expired one when it is looked up, so reading the
 * world's map directly can still find it.
 */
import { perWorld, type World, type WorldUser } from '../../world';
import { SUBSCRIBER_MONTHS } from '../../world/data/badges';

/**
 * Must run from lowest to highest: `tierName` counts positions, and the search for the next tier
 * takes the first higher one.
 */
export const TIERS = ['1000', '2000', '3000'] as const;
export type Tier = (typeof TIERS)[number];

export const DAY_MS = 86_400_000;

export interface Subscription {
  tier: Tier;
  /** The platform on which the subscription was bought. */
  platform: string;
  sku?: string;
  isGift?: boolean;
  purchasedWithAurix?: boolean;
  isDNRd?: boolean;
  /** When the paid time ends, in epoch milliseconds. What doesn't renew ends then. */
  paidUntil: number;
}

export const renews = ({ isGift, purchasedWithAurix, isDNRd }: Subscription): boolean =>
  !isGift && !purchasedWithAurix && !isDNRd;

export const subscriptionSku = (channel: WorldUser, tier: Tier, months: number): string =>
  `sub.${channel.login}.${tier}.${months}m`;

const detailsOf = perWorld(() => new Map<string, Subscription>());
const keyOf = (user: WorldUser, channel: WorldUser) => `${user.id}:${channel.id}`;

/** `World.subscriptions` says who subscribes. One that was never booked here is a paid month of tier 1. */
export function subscriptionOf(
  world: World,
  user: WorldUser | null,
  channel: WorldUser,
): Subscription | null {
  if (!user || !world.subscriptions.get(user.id)?.has(channel.id)) return null;
  const booked = detailsOf(world).get(keyOf(user, channel));
  // A subscription that doesn't renew is over at the very millisecond of `paidUntil`. One that
  // renews is returned even after that time.
  if (booked && !renews(booked) && booked.paidUntil <= world.now()) {
    setSubscription(world, user, channel, null);
    return null;
  }
  return (
    booked ?? {
      tier: '1000',
      platform: 'ANDROID',
      sku: subscriptionSku(channel, '1000', 1),
      paidUntil: (Math.floor(world.now() / DAY_MS) + 20) * DAY_MS,
    }
  );
}

/** Stores a subscription, and keeps the months of an earlier one. Null ends the subscription. */
export function setSubscription(
  world: World,
  user: WorldUser,
  channel: WorldUser,
  subscription: Subscription | null,
): void {
  const months = world.subscriptions.get(user.id) ?? new Map<string, number>();
  world.subscriptions.set(user.id, months);
  if (subscription) {
    // A first subscription starts at the first entry of `SUBSCRIBER_MONTHS`. Ending one deletes
    // the count, so an upgrade has to overwrite the old subscription without passing null in
    // between.
    months.set(channel.id, months.get(channel.id) ?? SUBSCRIBER_MONTHS[0] ?? 0);
    detailsOf(world).set(keyOf(user, channel), subscription);
  } else {
    months.delete(channel.id);
    detailsOf(world).delete(keyOf(user, channel));
  }
}

export const AURIX_STATES = ['not-connected', 'not-eligible', 'available', 'used'] as const;
export type AurixState = (typeof AURIX_STATES)[number];

const aurixStatesOf = perWorld(() => new Map<string, AurixState>());

export const aurixOf = (world: World, user: WorldUser | null): AurixState =>
  aurixStatesOf(world).get(user?.id ?? '') ?? 'not-connected';

export function setAurix(world: World, user: WorldUser, state: AurixState): void {
  aurixStatesOf(world).set(user.id, state);
  // Kept in step with the state because the resolver for the credit's renewal reads this flag and
  // not the state.
  user.hasAurix = state === 'available' || state === 'used';
}
