import { perWorld, type World, type WorldUser } from '../../world';

const BADGE = 'nimbo/1';

export const OFFER_KINDS = ['plain', 'discount', 'trial', 'long-trial', 'ineligible'] as const;
export type OfferKind = (typeof OFFER_KINDS)[number];

export const TRIAL_FILTERS: Partial<Record<OfferKind, string>> = {
  trial: 'NIMBO_FREE_TRIAL_SEVEN_DAY',
  'long-trial': 'NIMBO_FREE_TRIAL_THIRTY_DAY',
};

export const stateOf = perWorld(() => ({ offer: 'plain' as OfferKind, trialUsers: new Set<WorldUser>() }));

export const isMember = (user: WorldUser | null): boolean => user?.hasNimbo === true;

export function setMember(user: WorldUser, hasNimbo: boolean): void {
  user.chatBadges = [...user.chatBadges.filter((badge) => badge !== BADGE), ...(hasNimbo ? [BADGE] : [])];
  user.hasNimbo = hasNimbo;
}

/** Everybody gets one free trial, and the plain offer after that. */
export function offerKindFor(world: World, buyer: WorldUser | null): OfferKind {
  const { offer, trialUsers } = stateOf(world);
  return TRIAL_FILTERS[offer] && buyer && trialUsers.has(buyer) ? 'plain' : offer;
}

export const statusOf = (world: World, user: WorldUser) => ({
  hasActiveNimbo: isMember(user),
  hasUsedFreeTrial: stateOf(world).trialUsers.has(user),
  nimboPromotion: TRIAL_FILTERS[offerKindFor(world, user)] ?? null,
});
