import { lazyComponent } from '#app/components';

// The feed usually opens on Live, whose first picture has no clip card.
const load = () => import('./tracked-clip-item');

export const TrackedFeedClipItem = lazyComponent(async () => (await load()).TrackedFeedClipItem);
export const InactiveFeedClipItem = lazyComponent(async () => (await load()).InactiveFeedClipItem);
