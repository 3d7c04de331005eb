import type { ViewerId } from '#app/platform';
import {
  acceptedViewerTypesFromQueue,
  CALL_IN_BUTTON_INVITED_STATUSES,
  type CallInState,
  collabGroupHasInvitedViewer,
  isEligibleToRequest,
  isQueueFull,
  RTJRequirementState,
  useRTJViewerRequirements,
  useRtjInQueue,
} from '../model';
import { useCallInSelector } from './provider';

/** Where the viewer stands with a channel's queue. "hidden" also covers the time until their eligibility is known. */
export function useCallInState(channelID: string, currentUserID: ViewerId) {
  const session = useCallInSelector(({ session }) => (session?.channelID === channelID ? session : null));
  const queue = session?.queue ?? null;
  const isInQueue = useRtjInQueue(queue);
  const acceptedViewerTypes =
    queue && acceptedViewerTypesFromQueue(queue.isFollowersEnabled, queue.isSubsEnabled);
  const checked = useRTJViewerRequirements({
    channelID,
    currentUserID,
    acceptedViewerTypes,
    minSubLength: queue?.minSubscriptionLength ?? 0,
    minFollowLength: queue?.minFollowingLength ?? 0,
    enabled: acceptedViewerTypes !== null,
  });
  const requirement = acceptedViewerTypes ? checked : RTJRequirementState.CanRequest;

  function resolve(): CallInState {
    if (!queue || currentUserID === channelID) return 'hidden';
    if (collabGroupHasInvitedViewer(session?.collaborators, currentUserID, CALL_IN_BUTTON_INVITED_STATUSES))
      return 'join';
    if (isInQueue) return 'requested';
    if (queue.status !== 'OPEN' || isQueueFull(queue)) return 'disabled';
    if (!requirement) return 'hidden';
    return isEligibleToRequest(requirement) ? 'request' : 'disabled';
  }

  return { state: resolve(), queue, requirement };
}
