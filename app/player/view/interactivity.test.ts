import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { usePlayerInteractivity } from './interactivity';

beforeEach(() => void vi.useFakeTimers());

type Handlers = ReturnType<typeof usePlayerInteractivity>['playerHandlers'];
const error = (reason: string, willRetry = false) => ({ reason, willRetry, message: '' });

it.each<[string, (handlers: Handlers) => void, boolean]>([
  ['it plays', (on) => on.onPlaying(), true],
  ['it buffers', (on) => on.onPlaybackStateChanged('buffering'), false],
  ['it ended', (on) => on.onPlaybackStateChanged('ended'), true],
  ['the channel is offline', (on) => on.onPlaybackError(error('offline')), true],
  ['the network will be tried again', (on) => on.onPlaybackError(error('network', true)), false],
  ['a new token will be tried', (on) => on.onPlaybackError(error('unauthorized', true)), false],
])('usePlayerInteractivity knows whether the player has settled when %s', (_name, happen, expected) => {
  const onSettle = vi.fn();
  const { result } = renderHook(() => usePlayerInteractivity({ onSettle }));
  act(() => happen(result.current.playerHandlers));
  expect(result.current.settled).toBe(expected);
  act(() => vi.advanceTimersByTime(15_000));
  expect(result.current.settled).toBe(true);
  expect(onSettle).toHaveBeenCalledTimes(1);
});

it('usePlayerInteractivity is settled at once without a player, and calls the newest callback', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const { rerender } = renderHook(usePlayerInteractivity, {
    initialProps: { onSettle: first, timeoutMs: 5000 },
  });
  rerender({ onSettle: second, timeoutMs: 5000 });
  act(() => vi.advanceTimersByTime(5000));
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
  expect(renderHook(() => usePlayerInteractivity({ active: false })).result.current.settled).toBe(true);
});
