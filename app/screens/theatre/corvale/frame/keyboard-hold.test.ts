import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createManualKeyboard, keyboard } from '#app/platform';
import { ChatHandleProvider, useServeChatHandle } from '#app/theatre-session';
import { useHeldWhileKeyboardOnScreen } from './keyboard-hold';

it.each([
  [false, 'vertical'],
  [true, 'split'],
])('useHeldWhileKeyboardOnScreen: composer owns keyboard: %s, shows %s', (composerOwnsKeyboard, shown) => {
  const port = createManualKeyboard();
  keyboard.install(port);
  const { result, rerender } = renderHook(
    (value) => {
      useServeChatHandle({ dismissComposerKeyboard: port.dismiss });
      return useHeldWhileKeyboardOnScreen(value, { enabled: true, composerOwnsKeyboard });
    },
    { initialProps: 'vertical', wrapper: ChatHandleProvider },
  );
  act(() => port.show(300));
  rerender('split');
  expect(result.current).toBe(shown);
  act(port.hide);
  expect(result.current).toBe('split');
});
