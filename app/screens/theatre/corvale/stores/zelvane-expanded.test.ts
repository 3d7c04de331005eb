import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import {
  isAnyCorvaleZelvaneExpanded,
  setCorvaleZelvaneExpanded,
  subscribeCorvaleZelvaneExpanded,
  useCorvaleZelvaneExpanded,
} from './zelvane-expanded';

it('setCorvaleZelvaneExpanded keeps one Zelvane card expanded, and notifies only of changes', () => {
  const listener = vi.fn();
  const unsubscribe = subscribeCorvaleZelvaneExpanded(listener);
  const { result } = renderHook(() => useCorvaleZelvaneExpanded('b'));
  act(() => {
    for (const id of ['a', 'b', 'b']) setCorvaleZelvaneExpanded(id, true);
    setCorvaleZelvaneExpanded('a', false);
  });
  expect([result.current, listener.mock.calls.length]).toEqual([true, 2]);
  act(() => setCorvaleZelvaneExpanded('b', false));
  expect([result.current, isAnyCorvaleZelvaneExpanded()]).toEqual([false, false]);
  unsubscribe();
});
