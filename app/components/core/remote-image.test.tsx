import { act, renderHook } from '@testing-library/react';
import { Image } from 'react-native';
import { expect, it, vi } from 'vitest';
import { Place } from '#app/platform';
import { useLivePicture } from './remote-image';

const ADDRESS = 'https://pictures.example/orla.jpg?width=640';

it('useLivePicture: a new address for a card that mounts later, and for one to which the viewer comes back', async () => {
  vi.useFakeTimers();
  const prefetch = vi
    .spyOn(Image, 'prefetch')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(true);
  let isInFront = true;
  const card = renderHook(() => useLivePicture(ADDRESS), {
    wrapper: ({ children }) => <Place isInFront={isInFront}>{children}</Place>,
  });
  const first = card.result.current;
  const visitTheatre = async () => {
    isInFront = false;
    card.rerender();
    isInFront = true;
    await act(async () => card.rerender());
    return card.result.current;
  };
  vi.advanceTimersByTime(3_600_000);
  card.rerender();
  // Not while the viewer looks at it.
  expect(card.result.current).toBe(first);
  const later = renderHook(() => useLivePicture(ADDRESS)).result.current;
  expect(later).not.toBe(first);
  // The service is asked for the address that it gave.
  expect(later?.split('#')[0]).toBe(ADDRESS);

  // The former picture stays without a network.
  expect(await visitTheatre()).toBe(first);
  expect(await visitTheatre()).toBe(later);
  expect(await visitTheatre()).toBe(later);
  expect(prefetch).toHaveBeenCalledTimes(2);
});
