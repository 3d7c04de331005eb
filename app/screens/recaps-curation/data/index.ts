export { recapErrorMessages } from './error-messages';
export { CANDIDATE_SORTS, type CandidateSort } from './read-stream';
export {
  ALL_CURATION_CURATOR_ROLES,
  type CandidateClip,
  type CurationClip,
  type CurationRecap,
  type CuratorRole,
  type RecapClip,
  type RecapPositions,
} from './records';
export type { RoleCounts } from './use-candidate-filter';
export { type ClipRenderPolling, useClipRenderPolling } from './use-clip-render-polling';
export type { RecapErrorCode, RecapMutationResult } from './use-mutation-runner';
export { type CurationData, MAX_RECAP_CLIPS, useRecapsCurationData } from './use-recaps-curation-data';
