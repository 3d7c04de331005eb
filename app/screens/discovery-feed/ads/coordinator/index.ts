export { ShownFeedAds } from './shown-feed';
