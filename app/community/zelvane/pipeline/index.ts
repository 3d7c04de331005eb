export { applyApproachingSharedChat, applyApproachingSnapshot } from './approach';
export { pushZelvaneHighlight, removeZelvaneHighlight, zelvaneHighlightID } from './highlight';
export { applyOngoingZelvane, applyTrainMessage } from './inputs';
export { cancelTimers, createPipelineRefs, type ZelvanePipelineRefs } from './refs';
export { applyZelvaneSnapshot } from './train';
export { applyConductorUpdate, applyRewardEligibility, applySharedChatParticipants } from './updates';
