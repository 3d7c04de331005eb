import { type AnswerErrors, hasErroredPath } from '#app/graphql';
import type { ViewerId } from '#app/platform';
import type { ViewerCardData } from './query';

/** The chatter on the card, as its actions name them. */
export interface CardTarget {
  id: string;
  login: string;
  displayName: string;
}

/**
 * The viewer's relation to the user on the card. If the viewer failed to load, the card renders as their own,
 * so that it offers no action that would fail.
 */
export function viewerCardIdentity({
  errors,
  currentUserId,
  targetUserId,
  blockedUserIds,
}: {
  errors: AnswerErrors;
  currentUserId: ViewerId;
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
    product?.gifting?.standard?.some(({ offer }) => offer?.eligibility?.isEligible === true),
  ) ?? false;
