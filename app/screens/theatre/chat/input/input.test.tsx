import { act, render, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualKeyboard, createManualLifecycle, keyboard, lifecycle } from '#app/platform';
import { resolveChatAheadPlacement } from './chat-ahead';
import { InputSurfaceProvider, useInputSurfaceSelector, useKeyboardAbsentOnResume } from './input-surface';
import { useKeyboardDismissGuard } from './keyboard-dismiss-guard';
import { ChatBackdrop } from './surface-slots';

let keys = createManualKeyboard();
beforeEach(() => {
  vi.useFakeTimers();
  keys = createManualKeyboard();
  keyboard.install(keys);
});

it.each([
  [{}, false],
  [{ trayOpen: true }, true],
  [{ inputFocused: true }, true],
])('InputSurfaceProvider, with %o, is open: %s', (change, isOpen) => {
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <InputSurfaceProvider enabled composerBottomInset={20} trayOpen={false} inputFocused={false} {...change}>
      {children}
    </InputSurfaceProvider>
  );
  const { result } = renderHook(() => useInputSurfaceSelector((state) => state), { wrapper });
  expect(result.current).toMatchObject({ keyboardRoom: 0, inputSurfaceOpen: isOpen });
});

it('ChatBackdrop leaves its content where it is, also when it may ride the composer’s lift', () => {
  render(
    <ChatBackdrop enabled composerBottomInset={20} ridesComposerLift>
      <Text>backdrop</Text>
    </ChatBackdrop>,
  );
  expect(screen.getByText('backdrop').parentElement?.style.top).toBe('0px');
  expect(screen.getByTestId('chat-backdrop-lift').style.transform).toBe('');
});

it('useKeyboardDismissGuard treats a hidden keyboard as the end of typing, but not during a rotation', () => {
  const onDismiss = vi.fn();
  const hide = () =>
    act(() => {
      keys.show(280);
      keys.hide();
    });
  const { rerender } = renderHook(
    (isPortrait: boolean) => useKeyboardDismissGuard({ isPortrait, isInputActive: () => true, onDismiss }),
    { initialProps: true },
  );
  act(() => keys.show(280));
  rerender(false);
  act(() => void vi.advanceTimersByTime(800));
  rerender(true);
  act(() => void vi.advanceTimersByTime(500));
  act(() => keys.hide());
  expect(onDismiss).not.toHaveBeenCalled();
  // The keyboard returns during the rotation grace period; its next hide is a real dismissal.
  hide();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  act(() => void vi.advanceTimersByTime(2000));
  hide();
  expect(onDismiss).toHaveBeenCalledTimes(2);
});

it('useKeyboardAbsentOnResume notices that the keyboard went while the app was away', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const onAbsent = vi.fn();
  renderHook(() => useKeyboardAbsentOnResume(onAbsent, { enabled: true }));
  keys.show(280);
  app.moveTo('background');
  app.moveTo('active');
  expect(onAbsent).not.toHaveBeenCalled();
  app.moveTo('background');
  keys.hide();
  app.moveTo('active');
  expect(onAbsent).toHaveBeenCalledTimes(1);
});

it.each([
  [{ behindLive: false, inComposer: true, typing: false, fieldTaken: false }, 'none'],
  [{ behindLive: true, inComposer: false, typing: false, fieldTaken: false }, 'row'],
  [{ behindLive: true, inComposer: true, typing: true, fieldTaken: false }, 'row'],
  [{ behindLive: true, inComposer: true, typing: false, fieldTaken: true }, 'row'],
  [{ behindLive: true, inComposer: true, typing: false, fieldTaken: false }, 'field'],
])('resolveChatAheadPlacement of %o: %s', (situation, place) => {
  expect(resolveChatAheadPlacement(situation)).toBe(place);
});
