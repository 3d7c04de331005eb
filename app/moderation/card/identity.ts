import { type AnswerErrors, hasErroredPath } from '#app/graphql';
import type { ViewerCardData } from './query';

/**
 * Who the viewer is to the person on the card. Where the service couldn't say who the viewer is, the card is drawn as
 * their own: it offers nothing that would then go wrong.
 */
export function viewerCardIdentity({
  errors,
  currentUserId,
  targetUserId,
  blockedUserIds,
}: {
  errors: AnswerErrors;
  currentUserId: string | null | undefined;
  targetUserId: string | null | undefined;
  blockedUserIds: ReadonlySet<string>;
}) {
  const identityUnknown = hasErroredPath(errors, ['currentUser']);
  const isSelf = identityUnknown || (Boolean(currentUserId) && currentUserId === targetUserId);
  const isBlocked = !identityUnknown && Boolean(targetUserId) && blockedUserIds.has(targetUserId ?? '');
  return { identityUnknown, isSelf, isBlocked };
}

/** Whether single subscriptions are for sale here as gifts. */
export const channelHasStandardGiftOffer = (
  channel: ViewerCardData['channelUser'] | null | undefined,
): boolean =>
  channel?.subscriptionProducts?.some((product) =>
    product.gifting?.standard?.some((offer) => offer.eligibility?.isEligible === true),
  ) ?? false;
