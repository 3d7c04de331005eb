export { InactiveFeedClipItem, TrackedFeedClipItem } from './clip';
export { resetPlayheads } from './continue-watching';
export { type FeedContainerDefinition, getContainer, getItemCard, renderedTypenames } from './registry';
