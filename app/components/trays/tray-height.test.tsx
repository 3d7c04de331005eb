import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { createManualKeyboard, keyboard } from '#app/platform';
import {
  PortraitKeyboardHeightProvider,
  useMeasurePortraitKeyboardHeight,
  usePortraitKeyboardHeightStoreApi,
} from './portrait-keyboard-height';
import { usePortraitKeyboardFrameActive, usePortraitTrayHeight, useTrayHeight } from './tray-height';

function resizeWindow(width: number, height: number) {
  Object.defineProperties(document.documentElement, {
    clientWidth: { configurable: true, value: width },
    clientHeight: { configurable: true, value: height },
  });
  act(() => void dispatchEvent(new Event('resize')));
}

function openTray(keyboardHeight: number, matchKeyboardHeight = true) {
  const { result, rerender } = renderHook(
    (height) => {
      usePortraitKeyboardHeightStoreApi().set(height);
      return useTrayHeight(matchKeyboardHeight);
    },
    { wrapper: PortraitKeyboardHeightProvider, initialProps: keyboardHeight },
  );
  return { result, measureKeyboard: rerender };
}

it.each([
  [400, 800, 300, true, 320, 300],
  [400, 800, 150, true, 320, 210],
  [400, 800, 600, true, 320, 480],
  [400, 800, 300, false, 320, null],
  [400, 1000, 0, true, 350, null],
  [800, 360, 300, true, 180, null],
  [900, 500, 300, true, 210, null],
])(
  'useTrayHeight: window %i x %i, keyboard %i, matching %s: cap %i, height %s',
  (width, height, keyboardHeight, matches, fallbackMaxHeight, matchedTotalHeight) => {
    const { result } = openTray(keyboardHeight, matches);
    resizeWindow(width, height);
    expect(result.current).toEqual({ isLandscape: width > height, fallbackMaxHeight, matchedTotalHeight });
  },
);

// The same keyboard, as each system reports it.
it.each([
  ['ios', 334],
  ['android', 300],
] as const)(
  'usePortraitTrayHeight: on %s, a tray above the bottom inset ends where the keyboard did',
  (os, reported) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    resizeWindow(400, 800);
    const wrapper = ({ children }: { children: ReactNode }) => (
      <SafeAreaInsetsContext value={{ top: 47, right: 0, bottom: 34, left: 0 }}>
        {children}
      </SafeAreaInsetsContext>
    );
    expect(renderHook(() => usePortraitTrayHeight(reported), { wrapper }).result.current).toBe(300);
  },
);

it('useTrayHeight keeps the keyboard height of its opening through a rotation', () => {
  const { result, measureKeyboard } = openTray(300);
  resizeWindow(800, 400);
  measureKeyboard(250);
  resizeWindow(400, 800);
  expect(result.current.matchedTotalHeight).toBe(300);
});

it('useMeasurePortraitKeyboardHeight ignores a keyboard that hides, is only a bar, or gets lower by a rotation', () => {
  const keys = createManualKeyboard();
  keyboard.install(keys);
  const { result } = renderHook(
    () => {
      useMeasurePortraitKeyboardHeight(true);
      return usePortraitKeyboardHeightStoreApi();
    },
    { wrapper: PortraitKeyboardHeightProvider },
  );
  resizeWindow(400, 800);
  keys.show(240);
  keys.hide();
  keys.show(290);
  keys.show(340);
  keys.show(69);
  resizeWindow(800, 400);
  keys.show(180);
  expect(result.current.get()).toBe(340);
});

it.each([
  [400, 800, 300, true],
  [400, 800, 0, false],
  [800, 400, 300, false],
])(
  'usePortraitKeyboardFrameActive: window %i x %i, keyboard %i: %s',
  (width, height, keyboardHeight, isActive) => {
    const { result } = renderHook(
      () => {
        usePortraitKeyboardHeightStoreApi().set(keyboardHeight);
        return usePortraitKeyboardFrameActive();
      },
      { wrapper: PortraitKeyboardHeightProvider },
    );
    resizeWindow(width, height);
    expect(result.current).toBe(isActive);
  },
);
