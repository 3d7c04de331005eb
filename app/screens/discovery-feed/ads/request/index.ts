export { edgeToRequesterItem, type FeedAdRequesterItem } from './adjacent-items';
export { describeFailure, FEED_AD_TIMEOUT_MS, type FeedAdRequestResult } from './exchange';
export { requestHeadlinerAd } from './headliner';
export { type FeedAdRequest, requestInFeedAd } from './in-feed';
export { type BuildUrlParams, buildHeadlinerTessaryUrl, createBuildUrlParams } from './urls';
