export { CommentEligibilityBanner } from './banner';
export { CommentRestrictionDialog } from './dialog';
export { commentInputHint } from './texts';
