export { applyApproachingSharedChat, applyApproachingSnapshot, approachingEventsOf } from './approach';
export { isZelvaneHighlight, zelvaneHighlightID } from './highlight';
export { applyOngoingZelvane, applyTrainMessage } from './inputs';
export { cancelTimers, createPipelineRefs, type ZelvanePipelineRefs } from './refs';
export { applyZelvaneSnapshot } from './train';
export {
  applyConductorUpdate,
  applyRewardEligibility,
  applySharedChatParticipants,
} from './updates';
