export { FeedContentLabelsSheet } from './labels-sheet';
export { PaidPromotionSheet } from './paid-promotion-sheet';
