// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createStore } from 'zustand/vanilla';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { createKeyedMap, createStoreContext, useCollapseOnTeardown } from '.';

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

it('createStoreContext: in the background only useActingSelector follows the store; on the return, all do', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const store = createStore(() => ({ count: 0 }));
  const context = createStoreContext<{ count: number }, typeof store>('TestProvider', () => store);
  const follow = (useSelector: typeof context.useSelector) =>
    renderHook(() => useSelector(({ count }) => count), {
      wrapper: ({ children }) => <context.Provider create={() => store}>{children}</context.Provider>,
    }).result;
  const [seen, acting] = [follow(context.useSelector), follow(context.useActingSelector)];
  const count = (next: number) => {
    act(() => store.setState({ count: next }));
    return [seen.current, acting.current];
  };
  expect(count(1)).toEqual([1, 1]);
  app.moveTo('background');
  expect(count(2)).toEqual([1, 2]);
  act(() => app.moveTo('active'));
  expect(seen.current).toBe(2);
});
