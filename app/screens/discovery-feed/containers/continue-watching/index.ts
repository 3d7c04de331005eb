import { lazyComponent } from '#app/components';

export { vodCardHeight } from './metrics';
export { resetPlayheads } from './playheads';

export const ContinueWatchingContainer = lazyComponent(
  async () => (await import('./vod-card')).ContinueWatchingContainer,
);
