export { FeedCostreamersSheet } from './costreamers-sheet';
export { FeedbackBottomSheet } from './feedback-sheet';
export { FeedOverflowMenu } from './overflow-menu';
