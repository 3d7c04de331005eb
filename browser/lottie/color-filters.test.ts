/*
 * Checks that a colour filter changes only the fills and strokes its keypath names, even when two
 * layers share one precomposition. Each case filters the same animation and compares the rings in
 * order: the top-level one, then those under Left and Right.
 */
import { expect, it } from 'vitest';
import type { LottieDocument } from '#app/components/lottie';
import { applyColorFilters } from './color-filters';

const paint = (ty: string, k = [0, 0, 0, 1]) => ({ ty, c: { a: 0, k } });
const ring = (k?: number[]) => ({ nm: 'Ring', shapes: [{ ty: 'gr', it: [paint('fl', k), paint('st', k)] }] });
const RED = [1, 0, 0, 1];

const animation: LottieDocument = {
  ...{ v: '5.9.6', fr: 60, ip: 0, op: 90, w: 1, h: 1 },
  assets: [{ id: 'shared', layers: [ring()] }],
  layers: [ring(), { nm: 'Left', refId: 'shared' }, { nm: 'Right', refId: 'shared' }],
};

/** The animation's layers, with each precomposition's layers in its place. */
const flatten = ({ layers, assets }: LottieDocument) =>
  layers.flatMap(
    (layer: { refId?: string }) => assets?.find(({ id }) => id === layer.refId)?.layers ?? layer,
  );

it.each([
  ['Ring', [ring(RED), ring(), ring()]],
  ['Left', [ring(), ring(RED), ring()]],
  ['Right.Ring', [ring(), ring(), ring(RED)]],
  ['Nothing', [ring(), ring(), ring()]],
])('applyColorFilters: the keypath %s recolours only what it names', (keypath, expected) => {
  expect(flatten(applyColorFilters(animation, [{ keypath, color: '#ff0000' }]))).toEqual(expected);
  // The cases share this object, so a filter that wrote into it would spoil the next ones.
  expect(flatten(animation)).toEqual([ring(), ring(), ring()]);
});
