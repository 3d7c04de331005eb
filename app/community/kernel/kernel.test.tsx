// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createKeyedMap, useCollapseOnTeardown } from '.';

it('createKeyedMap notifies the listeners of a key, on a real change only', () => {
  const map = createKeyedMap<number>();
  const heard: unknown[] = [];
  const unsubscribe = map.subscribe('a', () => heard.push(map.get('a')));
  for (const value of [undefined, 1, 1, undefined]) map.set('a', value);
  map.set('b', 2);
  unsubscribe();
  map.set('a', 3);
  expect(heard).toEqual([1, undefined]);
});

it.each([true, false])('useCollapseOnTeardown goes by the latest flag: %s', (isOpen) => {
  const collapse = vi.fn();
  const { rerender, unmount } = renderHook((flag) => useCollapseOnTeardown(flag, collapse), {
    initialProps: !isOpen,
  });
  rerender(isOpen);
  expect(collapse).not.toHaveBeenCalled();
  unmount();
  expect(collapse).toHaveBeenCalledTimes(isOpen ? 1 : 0);
});
