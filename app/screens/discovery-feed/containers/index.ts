export { InactiveFeedClipItem, TrackedFeedClipItem } from './clip';
export { resetPlayheads } from './continue-watching';
export { getContainer } from './registry';
