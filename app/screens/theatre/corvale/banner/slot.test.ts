import { expect, it } from 'vitest';
import { corvaleBannerSize } from './slot';

it.each([
  [{ width: 320, height: 50 }, { width: 411, height: 891 }, [407, 64]],
  [{ width: 728, height: 90 }, { width: 360, height: 800 }, [360, 45]],
  [{ width: 0, height: 90 }, { width: 360, height: 800 }, null],
  [{ width: 728, height: 90 }, { width: 360, height: 0 }, null],
])('corvaleBannerSize fits %o into %o', (creative, stage, expected) => {
  const size = corvaleBannerSize(creative, stage);
  expect(size && [size.width, size.height].map(Math.round)).toEqual(expected);
});
