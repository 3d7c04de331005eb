import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useAsyncOnce, useDeferUntilClosed } from '.';

it('runs the last deferred action once the sheet has closed, unless it was shown again', () => {
  const [onClose, onError, action] = [vi.fn(), vi.fn(), vi.fn()];
  const { result, rerender } = renderHook(({ show }) => useDeferUntilClosed({ show, onClose, onError }), {
    initialProps: { show: true },
  });
  result.current.deferUntilClosed(() => action('first'));
  result.current.deferUntilClosed(() => action('second'));
  expect([onClose.mock.calls.length, action.mock.calls.length]).toEqual([2, 0]);
  result.current.onClosed();
  result.current.onClosed();
  expect(action.mock.calls).toEqual([['second']]);

  rerender({ show: false });
  result.current.deferUntilClosed(() => action('third'));
  rerender({ show: true });
  result.current.onClosed();
  expect(action).toHaveBeenCalledTimes(1);

  const error = new Error('gone');
  result.current.deferUntilClosed(() => {
    throw error;
  });
  result.current.onClosed();
  expect(onError).toHaveBeenCalledWith(error);
});

it('loads once for each key, and drops what comes for an earlier one', async () => {
  const finish: Record<string, (value: string) => void> = {};
  const load = vi.fn((key: string) => new Promise<string>((resolve) => (finish[key] = resolve)));
  const { result, rerender } = renderHook(({ key }) => useAsyncOnce(() => load(key), 'initial', key), {
    initialProps: { key: 'a' },
  });
  rerender({ key: 'a' });
  rerender({ key: 'b' });
  await act(async () => finish.b?.('B'));
  await act(async () => finish.a?.('A'));
  expect([load.mock.calls.length, result.current]).toEqual([2, 'B']);
});
