export { CloseSheetsForLinks } from './close-sheets';
export { useFeedLinks } from './use-feed-links';
