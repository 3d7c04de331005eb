export { AppAdCompanion } from './app-ad-companion';
export { useAdSkanCompanion } from './use-ad-skan-companion';
