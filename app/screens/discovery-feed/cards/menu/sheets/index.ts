export { FeedCostreamersSheet } from './costreamers-sheet';
export { FeedbackBottomSheet } from './feedback-sheet';
export { FeedOverflowMenu } from './overflow-menu';
export type { FeedbackChoice } from './use-submit-feedback';
