import { useUpgradeEntryPoint } from '#app/commerce/subscriptions';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';

/** The viewer's subscription to the channel. A purchase counts at once, before the service confirms it. */
export function useChannelSubscription(channel: TheatreChannel | null) {
  const purchase = useTheatreSelector((state) => state.optimisticSubscriptionPurchase);
  const subscriptionBenefit = purchase ?? channel?.self?.subscriptionBenefit;
  return {
    hasSubscriptionProducts: channel?.subscriptionProducts?.some(Boolean) ?? false,
    isSubscribed: Boolean(subscriptionBenefit),
    isUpgradeEligible: useUpgradeEntryPoint({ subscriptionBenefit }),
  };
}
