/*
 * Checks when the marquee's animations are loaded, composed, shared and replaced. The first test
 * drives the hook through a page's life, and the second calls claimComposed directly to control
 * which composition fails. Compositions are cached by the animation object's identity, so each
 * test creates its own animation.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { type LottieDocument, TRANSPARENT_PNG_DATA_URI } from '#app/components/lottie';
import { claimComposed, useMarqueeLottieSource } from './lottie-source';

/**
 * Covers three kinds of asset: an image with a picture, an image without one, and a
 * precomposition, which has layers and must stay as it is.
 */
const createAnimation = () =>
  ({
    assets: [
      { id: 'avatar', p: 'img_0' },
      { id: 'unmapped', p: 'img_1' },
      { id: 'scene', layers: [] },
    ],
  }) as unknown as LottieDocument;

it('useMarqueeLottieSource: loads on first activation, keeps the old source until the next, and shares it', async () => {
  const animation = createAnimation();
  // Returns the same object on each call, as the cache needs.
  const load = vi.fn(() => animation);
  const mount = (initialProps: { img_0: string; isActive: boolean }) =>
    renderHook(({ img_0, isActive }) => useMarqueeLottieSource(load, { img_0 }, isActive), { initialProps });
  const { result, rerender } = mount({ img_0: 'data:a', isActive: false });
  const images = () => result.current?.assets?.map(({ p }) => p);
  expect(load).not.toHaveBeenCalled();

  rerender({ img_0: 'data:a', isActive: true });
  await waitFor(() => expect(images()).toEqual(['data:a', TRANSPARENT_PNG_DATA_URI, undefined]));
  // The page is inactive now, but it was active once, so the new mapping is still composed.
  rerender({ img_0: 'data:b', isActive: false });
  expect(images()?.[0]).toBe('data:a');
  await waitFor(() => expect(images()?.[0]).toBe('data:b'));
  // A second mount finds the finished composition during its first render, with no wait.
  expect(mount({ img_0: 'data:b', isActive: true }).result.current).toBe(result.current);
  // Composing must copy: the loaded animation still holds its image names for the next mapping.
  expect(animation).toEqual(createAnimation());
});

it("claimComposed: a failure isn't cached, and doesn't evict a newer claim", async () => {
  const animation = createAnimation();
  const fail = () => Promise.reject(new Error('failed'));
  const compose = vi.fn(async () => animation);
  await expect(claimComposed(animation, 'a', fail)).rejects.toThrow();
  await claimComposed(animation, 'a', compose);

  // The claim for c replaces the one for b before b's rejection is handled, so that handler must
  // leave the cache alone.
  const older = claimComposed(animation, 'b', fail);
  const newer = claimComposed(animation, 'c', compose);
  await expect(older).rejects.toThrow();
  expect(claimComposed(animation, 'c', compose)).toBe(newer);
  // Once for a after its failure and once for c. The repeated claim for c adds no call.
  expect(compose).toHaveBeenCalledTimes(2);
});
