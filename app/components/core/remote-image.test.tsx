import { act, renderHook } from '@testing-library/react';
import { Image, Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { Place } from '#app/platform';
import { useFailedPicture, useLivePicture } from './remote-image';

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

it('useLivePicture: on the return, one picture is fetched after another', async () => {
  vi.useFakeTimers();
  const loads: ((isLoaded: boolean) => void)[] = [];
  vi.spyOn(Image, 'prefetch').mockImplementation(() => new Promise((resolve) => void loads.push(resolve)));
  let isInFront = false;
  const feed = renderHook(() => [useLivePicture(`${ADDRESS}&1`), useLivePicture(`${ADDRESS}&2`)], {
    wrapper: ({ children }) => <Place isInFront={isInFront}>{children}</Place>,
  });
  const [first, second] = feed.result.current;
  vi.advanceTimersByTime(3_600_000);
  isInFront = true;
  await act(async () => feed.rerender());
  expect(loads).toHaveLength(1);
  await act(async () => loads[0]?.(false));
  expect(loads).toHaveLength(2);
  await act(async () => loads[1]?.(true));
  expect(feed.result.current[0]).toBe(first);
  expect(feed.result.current[1]).not.toBe(second);
});

it('useLivePicture: on Android, where a request may never end, no picture waits for another', async () => {
  vi.useFakeTimers();
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const getSize = vi.fn(() => new Promise<never>(() => {}));
  vi.spyOn(Image, 'getSize').mockImplementation(getSize as typeof Image.getSize);
  let isInFront = false;
  const feed = renderHook(() => [useLivePicture(`${ADDRESS}&1`), useLivePicture(`${ADDRESS}&2`)], {
    wrapper: ({ children }) => <Place isInFront={isInFront}>{children}</Place>,
  });
  vi.advanceTimersByTime(3_600_000);
  isInFront = true;
  await act(async () => feed.rerender());
  expect(getSize).toHaveBeenCalledTimes(2);
});

it("useFailedPicture: on Android, a page in a picture's place stays failed, though it can be prefetched", async () => {
  vi.useFakeTimers();
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  vi.spyOn(Image, 'prefetch').mockResolvedValue(true);
  const getSize = vi.fn(async () => ({ width: 640, height: 360 })).mockRejectedValue(new Error('no picture'));
  vi.spyOn(Image, 'getSize').mockImplementation(getSize as typeof Image.getSize);
  const { result } = renderHook(useFailedPicture);
  act(() => result.current[1](ADDRESS));
  const pass = () => act(() => vi.advanceTimersByTimeAsync(60_000));
  await pass();
  expect(getSize).toHaveBeenCalledWith(ADDRESS);
  expect(result.current[0]).toBe(ADDRESS);

  getSize.mockResolvedValue({ width: 640, height: 360 });
  await pass();
  expect(result.current[0]).toBeNull();
});
