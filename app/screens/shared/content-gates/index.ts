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
export {
  type ContentGate,
  type ContentLabels,
  type ContentPolicy,
  deriveContentGate,
  getRestrictedContentLabelIDs,
} from './policy';
export { useIsViewersAnswer } from './viewer-answer';
