export { CategoryTabFailure, CategoryTabMessage } from './category-tab-message';
export { BrowseGlowIllustration, ClipGlowIllustration, VideoGlowIllustration } from './glow-illustrations';
export { RefreshableState } from './refreshable-state';
export { TabSpinner } from './tab-spinner';
