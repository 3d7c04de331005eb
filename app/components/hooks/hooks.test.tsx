import { act, render, renderHook } from '@testing-library/react';
import { Activity } from 'react';
import { Dimensions } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualKeyboard, keyboard, PlatformProvider } from '#app/platform';
import { createTestPlatform } from '../../../test/kit/platform';
import {
  liftForField,
  NO_FLATTEN_CHURNY_WRAPPERS_FLAG,
  useCollapsableChurnyWrapper,
  useIsKeyboardVisible,
  useIsLargeText,
  useKeyboardHeight,
  useKeyboardUp,
  useLastChangedValue,
} from '.';

let port: ReturnType<typeof createManualKeyboard>;
beforeEach(() => {
  port = createManualKeyboard();
  keyboard.install(port);
});

it('useKeyboardHeight follows the height of the keyboard', () => {
  const { result, rerender } = renderHook(({ enabled }) => useKeyboardHeight(enabled), {
    initialProps: { enabled: true },
  });
  act(() => port.show(300));
  expect(result.current).toBe(300);
  rerender({ enabled: false });
  expect(result.current).toBe(0);
  rerender({ enabled: true });
  act(() => port.hide());
  expect(result.current).toBe(0);
});

it('useIsKeyboardVisible counts only a keyboard that appears while it is enabled', () => {
  const { result, rerender } = renderHook(useIsKeyboardVisible, { initialProps: true });
  act(() => port.show(300));
  expect(result.current).toBe(true);
  rerender(false);
  expect(result.current).toBe(false);
  rerender(true);
  expect(result.current).toBe(false);
});

it('useIsKeyboardVisible doesn’t count the bar that a tablet shows beside a hardware keyboard', () => {
  const { result } = renderHook(() => useIsKeyboardVisible(true));
  act(() => port.show(69));
  expect(result.current).toBe(false);
});

it('useIsKeyboardVisible notices a keyboard that closes while the component is hidden', () => {
  let isVisible = false;
  function Field() {
    isVisible = useIsKeyboardVisible(true);
    return null;
  }
  const view = (mode: 'visible' | 'hidden') => (
    <Activity mode={mode}>
      <Field />
    </Activity>
  );
  const { rerender } = render(view('visible'));
  act(() => port.show(300));
  expect(isVisible).toBe(true);
  rerender(view('hidden'));
  act(() => port.hide());
  rerender(view('visible'));
  expect(isVisible).toBe(false);
});

it('useKeyboardUp sees an already open keyboard, and reads again after the last unsubscribe', () => {
  port.show(300);
  const first = renderHook(() => useKeyboardUp());
  expect(first.result.current).toBe(true);
  first.unmount();
  port.hide();
  expect(renderHook(() => useKeyboardUp()).result.current).toBe(false);
});

it('useKeyboardUp changes as soon as the keyboard starts to move, and keeps the announced state', () => {
  const listeners = new Map<string, () => void>();
  const isVisible = vi.fn(() => false);
  keyboard.install({
    ...port,
    isVisible,
    subscribe(event, listener) {
      listeners.set(event, listener as () => void);
      return { remove: () => void listeners.delete(event) };
    },
  });
  let renders = 0;
  const hook = renderHook(() => {
    renders++;
    return useKeyboardUp();
  });
  act(() => listeners.get('willShow')?.());
  const before = renders;
  act(() => {
    listeners.get('willShow')?.();
    listeners.get('didHide')?.();
  });
  expect([hook.result.current, renders]).toEqual([true, before]);
  act(() => listeners.get('willHide')?.());
  expect(hook.result.current).toBe(false);
  hook.unmount();
  expect(listeners.size).toBe(0);
  renderHook(() => useKeyboardUp(false));
  expect(listeners.size).toBe(0);
});

it('liftForField never returns a downward lift', () => {
  expect([liftForField(10, 20, 30, 100, 5), liftForField(100, 20, 30, 40, 5)]).toEqual([0, 115]);
});

it('useCollapsableChurnyWrapper reads its flag only at mount', () => {
  const flags: Record<string, unknown> = { [NO_FLATTEN_CHURNY_WRAPPERS_FLAG]: true };
  const { platform } = createTestPlatform({ flags });
  const { result, rerender } = renderHook(useCollapsableChurnyWrapper, {
    wrapper: ({ children }) => <PlatformProvider services={platform}>{children}</PlatformProvider>,
  });
  flags[NO_FLATTEN_CHURNY_WRAPPERS_FLAG] = false;
  rerender();
  expect(result.current).toBe(false);
  expect(renderHook(useCollapsableChurnyWrapper).result.current).toBeUndefined();
});

it('useLastChangedValue keeps the previous value across renders without a change', () => {
  const { result, rerender } = renderHook(useLastChangedValue<string>, { initialProps: 'a' });
  const results = ['a', 'b', 'b', 'c'].map((value) => {
    rerender(value);
    return result.current;
  });
  expect(results).toEqual([undefined, 'a', 'a', 'b']);
});

it('useIsLargeText follows the text size, which can change while the app runs', () => {
  const listen = vi.spyOn(Dimensions, 'addEventListener');
  const { result } = renderHook(useIsLargeText);
  expect(result.current).toBe(false);
  const window = { ...Dimensions.get('window'), fontScale: 1.6 };
  act(() => listen.mock.lastCall?.[1]({ window, screen: window }));
  expect(result.current).toBe(true);
});
