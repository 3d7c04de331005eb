export { BADGE_BUTTON_LOCK_SELECTOR, BadgeLockIcon, BadgeLockOverlay } from './badge-lock-overlay';
export { useZibsBalance } from './use-zibs-balance';
