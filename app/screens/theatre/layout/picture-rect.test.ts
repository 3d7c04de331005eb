import { expect, it } from 'vitest';
import { type PictureFit, pictureRect, rectsIntersect } from './picture-rect';

const BOX: PictureFit = {
  boxWidth: 400,
  boxHeight: 300,
  leftInset: 0,
  rightInset: 0,
  aspectRatio: 16 / 9,
  fit: 'contain',
};

it.each<[Partial<PictureFit>, number[] | null]>([
  [{}, [0, 37.5, 400, 225]],
  [{ boxWidth: 800, leftInset: 40, rightInset: 20, aspectRatio: 2 }, [110, 0, 600, 300]],
  [{ aspectRatio: 4 / 3 }, [0, 0, 400, 300]],
  [{ fit: 'cover', leftInset: 20 }, [20, 0, 380, 300]],
  [{ leftInset: 200, rightInset: 200 }, null],
  [{ boxHeight: 0 }, null],
  [{ fit: 'cover', aspectRatio: 0 }, null],
  [{ aspectRatio: Number.NaN }, null],
])('pictureRect: %j gives %j', (change, expected) => {
  const rect = pictureRect({ ...BOX, ...change });
  expect(rect && [rect.x, rect.y, rect.width, rect.height]).toEqual(expected);
});

it.each([
  [{ x: 10, y: 0, width: 10, height: 10 }, false],
  [{ x: 9.9, y: 0, width: 10, height: 10 }, true],
  [{ x: 0, y: 10, width: 10, height: 10 }, false],
  [{ x: 5, y: 5, width: 0, height: 0 }, true],
  [{ x: 0, y: 5, width: 0, height: 0 }, false],
])('rectsIntersect: a square of 10 and %j: %s', (other, expected) => {
  expect(rectsIntersect({ x: 0, y: 0, width: 10, height: 10 }, other)).toBe(expected);
});
