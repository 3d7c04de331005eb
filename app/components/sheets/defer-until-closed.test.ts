import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useDeferUntilClosed } from '.';

it('useDeferUntilClosed runs the last deferred action once the sheet has closed, unless it was shown again', () => {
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
