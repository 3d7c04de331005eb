import { useMemo } from 'react';
import { useUpgradeEntryPoint } from '#app/commerce/subscriptions';
import { isFollowing } from '#app/follow';
import { clock, toPhoneTime, useDeadline, useKeyedState, usePlatform, useViewerId } from '#app/platform';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import { channelSalesOf } from './channel-sales';

/** The facts that decide which ways to support a channel a viewer is offered. */
export interface SupportButtonState {
  /** Whether the channel is the viewer's own. */
  isCreator: boolean;
  hasSubscriptionProducts: boolean;
  isFollowing: boolean;
  isSubscribed: boolean;
  /** Whether there is a higher tier than the viewer's. */
  isUpgradeEligible: boolean;
  /** Whether gifts are for sale. False removes every gift button. */
  acceptsGift?: boolean;
}

/** The viewer's subscription to the channel. A purchase counts at once, before the service confirms it. */
function useChannelSubscription(channel: TheatreChannel | null) {
  const purchase = useTheatreSelector((state) => state.optimisticSubscriptionPurchase);
  const isPurchaseHere = purchase !== null && purchase.channelId === channel?.id;
  const subscriptionBenefit = isPurchaseHere ? purchase : channel?.self?.subscriptionBenefit;
  return {
    ...channelSalesOf(channel?.subscriptionProducts),
    isSubscribed: Boolean(subscriptionBenefit),
    isUpgradeEligible: useUpgradeEntryPoint({ subscriptionBenefit }),
  };
}

/** The player's error when the service refuses a token for a stream for subscribers. */
export const SUBSCRIBERS_ONLY = 'sub_only';

/** The viewer's free preview of a stream for subscribers. It expires at its end, or when the token is refused. */
function useFreePreview(channel: TheatreChannel | null) {
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const end = channel?.stream?.freePreviewEndsAt;
  const endsAt = end ? toPhoneTime(Date.parse(end)) : null;
  const [hasEnded, setEnded] = useKeyedState(endsAt, endsAt !== null && endsAt <= clock().now());
  useDeadline(endsAt, () => setEnded(true));
  // A refusal says nothing about a channel that has since gone offline.
  const isClosed = isRefused && channel?.stream !== null;
  return { isSubOnlyActive: endsAt !== null || isClosed, isSubOnlyPreviewExpired: hasEnded || isClosed };
}

/** The refusal code of a viewer who is restricted in the channel. */
const RESTRICTED = 'channel_restricted';

/** The viewer and their relationship to the channel. */
export function useTheatreViewer(channel: TheatreChannel | null) {
  const { isLoggedIn, login } = usePlatform().session;
  const id = useViewerId();
  const errorReason = useTheatreSelector((state) => state.playerError?.reason);
  const follows = isFollowing(channel);

  const isCreator = Boolean(id) && id === channel?.id;
  const { hasSubscriptionProducts, acceptsGift, isSubscribed, isUpgradeEligible } =
    useChannelSubscription(channel);
  const supportButtonState = useMemo<SupportButtonState>(
    () => ({
      isCreator,
      isFollowing: follows,
      hasSubscriptionProducts,
      acceptsGift,
      isSubscribed,
      isUpgradeEligible,
    }),
    [isCreator, follows, hasSubscriptionProducts, acceptsGift, isSubscribed, isUpgradeEligible],
  );
  const { isSubOnlyActive, isSubOnlyPreviewExpired } = useFreePreview(channel);
  const isAccountRestricted = errorReason?.startsWith(RESTRICTED) ?? false;

  return useMemo(
    () => ({
      id,
      login,
      isLoggedIn,
      isAccountRestricted,
      accountRestrictedReasonCode: isAccountRestricted && errorReason ? errorReason.toUpperCase() : null,
      isSubOnlyActive,
      isSubOnlyPreviewExpired,
      supportButtonState,
      isFollowing: follows,
    }),
    [
      id,
      login,
      isLoggedIn,
      isAccountRestricted,
      errorReason,
      isSubOnlyActive,
      isSubOnlyPreviewExpired,
      supportButtonState,
      follows,
    ],
  );
}

export type TheatreViewer = ReturnType<typeof useTheatreViewer>;
