export { EndOfContentRow } from './end-of-content-card';
export { FeedStatus, hasFeedStatus } from './feed-status';
export { ClipsTabPlaceholder } from './ghosts';
export { useEndOfContentRow } from './use-end-of-content-row';
