export { bigSixShowsFeedItem, useBigSixVariant } from './arm';
export { usePrefetchFeedFollowedChannelsRecs } from './channels';
export { FollowedChannelsHeader } from './header';
export { BIG_SIX_SUBFEED_ROW_HEIGHT, useBigSixSubfeedRow } from './subfeed-row';
