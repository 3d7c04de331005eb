import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { TheatreStoreProvider, useTheatreStoreApi } from './index';
import { useIsVideoSettled } from './video-settled';

beforeEach(() => void vi.useFakeTimers());

it.each([
  { isLive: false, waitMs: 3_000 },
  { isLive: true, waitMs: 15_000 },
])('useIsVideoSettled waits $waitMs ms for a frame when isLive is $isLive', (row) => {
  const { result } = renderHook(() => ({ isOver: useIsVideoSettled(), store: useTheatreStoreApi() }), {
    wrapper: TheatreStoreProvider,
  });
  act(() => {
    const theatre = result.current.store.getState();
    theatre.setIsPlaybackActive(true);
    theatre.setVideoLoadingContext({
      ...theatre.videoLoadingContext,
      channelDataPending: false,
      isLive: row.isLive,
    });
  });
  act(() => void vi.advanceTimersByTime(row.waitMs - 1));
  expect(result.current.isOver).toBe(false);
  act(() => void vi.advanceTimersByTime(1));
  expect(result.current.isOver).toBe(true);
});
