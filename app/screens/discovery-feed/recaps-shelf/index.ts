import { lazyComponent } from '#app/components';

export { useCategoryRecapsShelfEnabled, useCategoryShelfArm, useRecapsShelfEnabled } from './flags';
export { recapRowHeight } from './row/metrics';

export const RecapsShelfHeader = lazyComponent(
  async () => (await import('./header/shelf')).RecapsShelfHeader,
);
export const RecapRow = lazyComponent(async () => (await import('./row/recap-row')).RecapRow);
