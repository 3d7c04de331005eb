import { useMemo } from 'react';
import { isFollowing } from '#app/follow';
import { useChannelFollow } from '#app/follow/button';
import { usePlatform } from '#app/platform';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import type { SupportButtonState } from '../metadata';
import { useChannelSubscription } from './use-channel-subscription';
import { useFreePreview } from './use-free-preview';

/** The refusal code of a viewer who is restricted in the channel. */
const RESTRICTED = 'channel_restricted';

/** The viewer and their relationship to the channel. */
export function useTheatreViewer(channel: TheatreChannel | null) {
  const { isLoggedIn, userId, login } = usePlatform().session;
  const errorReason = useTheatreSelector((state) => state.playerError?.reason);
  const serverFollowing = isFollowing(channel);
  const follow = useChannelFollow(serverFollowing, channel?.id);

  const isCreator = userId !== undefined && userId === channel?.id;
  const { hasSubscriptionProducts, isSubscribed, isUpgradeEligible } = useChannelSubscription(channel);
  const supportButtonState = useMemo<SupportButtonState>(
    () => ({
      isCreator,
      isFollowing: serverFollowing,
      hasSubscriptionProducts,
      acceptsGift: hasSubscriptionProducts,
      isSubscribed,
      isUpgradeEligible,
    }),
    [isCreator, serverFollowing, hasSubscriptionProducts, isSubscribed, isUpgradeEligible],
  );
  const { isSubOnlyActive, isSubOnlyPreviewExpired } = useFreePreview(channel);
  const isAccountRestricted = errorReason?.startsWith(RESTRICTED) ?? false;
  const { isFollowing: isFollowingNow, setOptimisticFollowing } = follow;

  return useMemo(
    () => ({
      id: userId ?? null,
      login,
      isLoggedIn,
      isAccountRestricted,
      accountRestrictedReasonCode: isAccountRestricted && errorReason ? errorReason.toUpperCase() : null,
      isSubOnlyActive,
      isSubOnlyPreviewExpired,
      supportButtonState,
      isFollowing: isFollowingNow,
      setOptimisticFollowing,
    }),
    [
      userId,
      login,
      isLoggedIn,
      isAccountRestricted,
      errorReason,
      isSubOnlyActive,
      isSubOnlyPreviewExpired,
      supportButtonState,
      isFollowingNow,
      setOptimisticFollowing,
    ],
  );
}

export type TheatreViewer = ReturnType<typeof useTheatreViewer>;
