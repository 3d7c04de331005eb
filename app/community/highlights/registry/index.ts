export {
  ChromeThemeRegionWrapper,
  clearChromeThemeRegion,
  setChromeThemeRegion,
  useChromeThemeRegion,
  usePublishChromeThemeRegion,
} from './chrome-theme';
export {
  setExpandSuppressed,
  useExpandSuppressed,
} from './expand-suppression';
export { highlightRegistrationLabels } from './labels';
export {
  buildHighlightRegistry,
  buildLocalizedHighlightRegistry,
  type HighlightRegistry,
  type LocalizedHighlightRegistration,
  resolveHighlightFlag,
} from './registry';
export { useHighlightRendererProps } from './renderer-props';
export type {
  AnyHighlightRegistration,
  HighlightCountdown,
  HighlightKind,
  HighlightRegistration,
  HighlightRendererProps,
  HighlightServiceProps,
} from './types';
