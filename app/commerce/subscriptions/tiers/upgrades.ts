import { type BillingPlatform, deviceBillingPlatform } from '../../core';
import { type TierNumber, tierNumberFromString } from './tiers';

export const MINIMUM_HOURS_BEFORE_RENEWAL = 24;

const HOUR_MS = 3_600_000;

/** The viewer's subscription to a channel, as queries return it. */
export interface SubscriptionBenefit {
  tier?: string | null;
  platform?: string | null;
  purchasedWithAurix?: boolean | null;
  isDNRd?: boolean | null;
  renewsAt?: string | null;
  endsAt?: string | null;
  gift?: { isGift?: boolean | null } | null;
}

/** Whether the platform store renews the subscription, so that only the store can change or end it. */
export const isBilledByStore = (benefit: SubscriptionBenefit | null | undefined): boolean =>
  benefit != null && benefit.platform !== 'WEB' && !benefit.gift?.isGift && !benefit.purchasedWithAurix;

export interface UpgradeFacts {
  tier: TierNumber | null;
  /** Where the subscription was bought. */
  platform: string | null;
  currentPlatform: BillingPlatform;
  isGift: boolean;
  isAurix: boolean;
  /** True if the subscription is set not to renew. */
  isDNRd: boolean;
  renewalDate: Date | null;
  expirationDate: Date | null;
  now: Date;
  bypassRenewalWindow: boolean;
}

const toDate = (time: string | null | undefined) => (time ? new Date(time) : null);

export const upgradeFactsOf = (
  benefit: SubscriptionBenefit | null | undefined,
  now: Date,
  bypassRenewalWindow: boolean,
): UpgradeFacts => ({
  tier: tierNumberFromString(benefit?.tier),
  platform: benefit?.platform ?? null,
  currentPlatform: deviceBillingPlatform(),
  isGift: benefit?.gift?.isGift === true,
  isAurix: benefit?.purchasedWithAurix === true,
  isDNRd: benefit?.isDNRd === true,
  renewalDate: toDate(benefit?.renewsAt),
  expirationDate: toDate(benefit?.endsAt),
  now,
  bypassRenewalWindow,
});

function canChangeOnThisDevice({ platform, currentPlatform, isAurix, isDNRd }: UpgradeFacts): boolean {
  if (currentPlatform !== 'ANDROID') return platform !== 'ANDROID';
  return !isAurix && (platform === 'WEB' || (platform === 'ANDROID' && !isDNRd));
}

function isClearOfRenewal({ renewalDate, expirationDate, now, bypassRenewalWindow }: UpgradeFacts): boolean {
  const date = renewalDate ?? expirationDate;
  if (bypassRenewalWindow || !date) return true;
  return date.getTime() - now.getTime() >= MINIMUM_HOURS_BEFORE_RENEWAL * HOUR_MS;
}

const canChange = (facts: UpgradeFacts) =>
  facts.tier !== null && canChangeOnThisDevice(facts) && isClearOfRenewal(facts);

export const isEligibleToUpgradeTier = (facts: UpgradeFacts): boolean =>
  !facts.isGift && facts.tier !== 3 && canChange(facts);

export const canContinueGiftAsPaid = (facts: UpgradeFacts): boolean => facts.isGift && canChange(facts);
