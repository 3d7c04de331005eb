export { type Acknowledgement, useContentClassificationStorage } from './acknowledgement';
export {
  type AgeGate,
  type BirthDate,
  getDayOptions,
  getMinimumYear,
  getValidDay,
  getYearOptions,
  useAgeGate,
} from './age-gate';
export { type GatedMedia, hasGate, useMayPlayUnasked } from './may-play';
export {
  type ContentGate,
  type ContentLabels,
  type ContentPolicy,
  deriveContentGate,
  getRestrictedContentLabelIDs,
} from './policy';
export { RestrictedNotice } from './restricted-notice';
export { useIsViewersAnswer } from './viewer-answer';
