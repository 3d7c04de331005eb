import { lazyComponent } from '#app/components';

export { shelfRowHeight } from './metrics';

export const FeedShelfContainer = lazyComponent(async () => (await import('./shelf')).FeedShelfContainer);
