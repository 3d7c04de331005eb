import { expect, it } from 'vitest';
import { createRowsInView } from './rows-in-view';

it.each([
  [0, [true, false]],
  [100, [false, true]],
])('createRowsInView at offset %s takes the rows whose media is half on screen', (scrollY, inView) => {
  const rows = createRowsInView();
  rows.update(
    { rowOffsets: [0, 400], videoHeights: [200, 200], scrollY, viewportHeight: 450, visibleTopInset: 40 },
    0,
    1,
  );
  expect([rows.has(0), rows.has(1)]).toEqual(inView);
});
