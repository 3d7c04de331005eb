// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export { BADGE_BUTTON_LOCK_SELECTOR, BadgeLockIcon, BadgeLockOverlay } from './badge-lock-overlay';
export { useZibsBalance } from './use-zibs-balance';
