import { lazyComponent } from '#app/components';

// Lazy, because the classic stage shows them too, but only for a stream that has a vertical view.
export const CorvaleViewModeBar = lazyComponent(async () => (await import('./controls')).CorvaleViewModeBar);
export const CorvaleVideoLayoutSection = lazyComponent(
  async () => (await import('./controls')).CorvaleVideoLayoutSection,
);
