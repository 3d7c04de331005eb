export { applyTrovikPayload, trovikHighlightID } from './card';
export { applyTrovikEnd } from './ending';
export { applyTrovikSnapshot, resetTrovikPipeline, seedOngoingTrovik } from './inputs';
export { createTrovikPipelineRefs, type TrovikPipelineRefs } from './refs';
