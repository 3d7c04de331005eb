export {
  buildRtjActionProps,
  type CallInState,
  RTJ_ACTION_EVENT,
  RtjRequestAction,
  RtjRequestActionDetails,
  RtjRequestLocation,
  useCallInImpressions,
} from './analytics';
export { useRTJHeartbeat } from './heartbeat';
export {
  clearRtjInQueue,
  reconcileRtjInQueue,
  revertRtjInQueue,
  setRtjInQueue,
  useRtjInQueue,
} from './in-queue';
export { useStagemateJoin } from './join';
export {
  ADD_VIEWER_TO_RTJ_QUEUE_MUTATION,
  COLLABORATION_GROUP_BY_CHANNEL_QUERY,
  classifyAddResult,
  REMOVE_VIEWER_FROM_RTJ_QUEUE_MUTATION,
} from './operations';
export {
  CALL_IN_BUTTON_INVITED_STATUSES,
  type Collaborators,
  collabGroupHasInvitedViewer,
  isQueueFull,
  isQueuePaused,
  type RtjQueue,
  toRtjQueue,
} from './queue';
export { acceptedViewerTypesFromQueue, isEligibleToRequest, RTJRequirementState } from './requirements';
export { useRTJViewerRequirements } from './use-viewer-requirements';
