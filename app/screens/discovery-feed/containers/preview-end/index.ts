import { lazyComponent } from '#app/components';

export const WatchTimerTimeoutOverlay = lazyComponent(
  async () => (await import('./timeout-overlay')).WatchTimerTimeoutOverlay,
);
