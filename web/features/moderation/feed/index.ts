export { ActivityFeedItem } from './activity-feed-item';
export { useDisplayNameByLogin, useDisplayNameByUserID } from './display-names';
export { LoadMoreSentinel } from './load-more-sentinel';
