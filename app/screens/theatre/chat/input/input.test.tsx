import { act, render, renderHook, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { createManualKeyboard, createManualLifecycle, keyboard, lifecycle } from '#app/platform';
import { resolveChatAheadPlacement } from './chat-ahead';
import { ChatBackdrop } from './chat-backdrop';
import {
  InputSurfaceProvider,
  type InputSurfaceProviderProps,
  useClaimComposerKeyboard,
  useInputSurfaceSelector,
  useReleaseComposerKeyboardClaim,
} from './input-surface';
import { useKeyboardDismissGuard } from './keyboard-dismiss-guard';
import { useKeyboardAbsentOnResume } from './keyboard-room';
import { createTrayKeyboardHandoff } from './tray-keyboard-handoff';

const overlap = vi.hoisted(() => ({ value: 0 }));
vi.mock('./keyboard-room', async (load) => ({
  ...(await load<object>()),
  useSettledKeyboardOverlap: () => overlap.value,
}));

let keys = createManualKeyboard();
beforeEach(() => {
  vi.useFakeTimers();
  keys = createManualKeyboard();
  keyboard.install(keys);
  overlap.value = 0;
});

function openSurface() {
  let claim = () => {};
  let release = () => {};
  function Reader() {
    claim = useClaimComposerKeyboard();
    release = useReleaseComposerKeyboardClaim();
    const { keyboardRoom, inputSurfaceOpen } = useInputSurfaceSelector((state) => state);
    return <Text>{`${keyboardRoom} ${inputSurfaceOpen}`}</Text>;
  }
  const surface = (props: Partial<InputSurfaceProviderProps> = {}) => (
    <InputSurfaceProvider enabled composerBottomInset={20} trayOpen={false} inputFocused={false} {...props}>
      <Reader />
    </InputSurfaceProvider>
  );
  const { rerender } = render(surface());
  return {
    claim: () => claim(),
    release: () => release(),
    update: (props?: Partial<InputSurfaceProviderProps>) => rerender(surface(props)),
    text: () => screen.getByText(/true|false/).textContent,
  };
}

it('InputSurfaceProvider counts a focused composer as open until its keyboard has come and gone', () => {
  const { update, text } = openSurface();
  expect(text()).toBe('0 false');
  update({ trayOpen: true });
  expect(text()).toBe('0 true');
  update({ inputFocused: true });
  expect(text()).toBe('0 true');
  overlap.value = 300;
  update({ inputFocused: true });
  expect(text()).toBe('280 true');
  overlap.value = 0;
  update({ inputFocused: true });
  expect(text()).toBe('0 false');
});

it.each([
  ['claimed in time', 1000, 'active', '280 true'],
  ['claimed too long ago', 1001, 'active', '280 false'],
  ['another app’s', 0, 'background', '280 false'],
] as const)('tracks who claimed the keyboard: %s', (_case, waitMs, appState, expected) => {
  lifecycle.install(createManualLifecycle(appState));
  const { claim, update, text } = openSurface();
  overlap.value = 300;
  update();
  claim();
  act(() => void vi.advanceTimersByTime(waitMs));
  act(() => keys.show(300));
  expect(text()).toBe(expected);
});

it('InputSurfaceProvider gives the composer no keyboard after it has released its claim', () => {
  const { claim, release, update, text } = openSurface();
  overlap.value = 300;
  update();
  claim();
  release();
  act(() => keys.show(300));
  expect(text()).toBe('280 false');
});

it.each([
  [true, '280px', 'translateY(-280px)'],
  [false, '0px', ''],
])('ChatBackdrop keeps its top edge in place, riding the lift: %s', (rides, top, transform) => {
  overlap.value = 300;
  render(
    <InputSurfaceProvider enabled composerBottomInset={20} trayOpen={false} inputFocused>
      <ChatBackdrop enabled composerBottomInset={20} ridesComposerLift={rides} />
    </InputSurfaceProvider>,
  );
  expect(screen.getByTestId('chat-backdrop-box').style.top).toBe(top);
  expect(screen.getByTestId('chat-backdrop-lift').style.transform).toBe(transform);
});

function openHandoff() {
  const options = {
    visibleTrayOpen: true,
    visiblePickerOpen: true,
    surfaceHeight: 280,
    closeTray: vi.fn(),
    focusInput: vi.fn(),
    holdInputUntilKeyboardHidden: vi.fn(),
  };
  const handoff = createTrayKeyboardHandoff(() => options);
  handoff.start();
  return { options, handoff, hold: () => handoff.state.getState().hold };
}

it('createTrayKeyboardHandoff holds a tray’s space until the keyboard has taken it', () => {
  const { options, handoff, hold } = openHandoff();
  expect([handoff.beginKeyboardOpeningFromTray(), handoff.beginKeyboardOpeningFromTray()]).toEqual([
    true,
    true,
  ]);
  expect(options.closeTray).toHaveBeenCalledTimes(1);
  expect(hold()).toEqual({ surfaceHeight: 280, isPicker: true });
  keys.show(280);
  expect(hold()).toBeNull();
  expect(handoff.isKeyboardHandoffActive()).toBe(true);
  vi.advanceTimersByTime(50);
  expect(handoff.isKeyboardHandoffActive()).toBe(false);
  expect(options.focusInput).toHaveBeenCalledTimes(2);

  // With the keyboard up there is nothing to hand over.
  expect(handoff.beginKeyboardOpeningFromTray()).toBe(false);
  keys.hide();
  // A keyboard that never opens, and a hand-off that is cancelled.
  handoff.beginKeyboardOpeningFromTray();
  vi.advanceTimersByTime(1000);
  expect([hold(), handoff.isKeyboardHandoffActive()]).toEqual([null, false]);
  options.focusInput.mockClear();
  handoff.beginKeyboardOpeningFromTray();
  handoff.completeKeyboardOpeningFromTray();
  handoff.cancelKeyboardOpeningFromTray();
  vi.advanceTimersByTime(50);
  expect(options.focusInput).toHaveBeenCalledTimes(1);
  expect(handoff.completeKeyboardOpeningFromTray()).toBe(false);
});

it('createTrayKeyboardHandoff opens a tray behind the keyboard, and doesn’t give it back at once', () => {
  const { options, handoff } = openHandoff();
  expect(handoff.beginTrayOpeningBehindKeyboard()).toBe(false);
  keys.show(280);
  expect(handoff.beginTrayOpeningBehindKeyboard()).toBe(true);
  expect(options.holdInputUntilKeyboardHidden).toHaveBeenCalled();
  handoff.finishTrayOpeningBehindKeyboard();
  expect(handoff.isTrayOpeningBehindKeyboard()).toBe(true);
  keys.hide();
  expect(handoff.isTrayOpeningBehindKeyboard()).toBe(false);
  expect(handoff.beginKeyboardOpeningFromTray()).toBe(false);
  vi.advanceTimersByTime(300);
  expect(handoff.beginKeyboardOpeningFromTray()).toBe(true);
  handoff.cancelKeyboardOpeningFromTray();

  keys.show(280);
  handoff.beginTrayOpeningBehindKeyboard();
  vi.advanceTimersByTime(600);
  expect(handoff.isTrayOpeningBehindKeyboard()).toBe(false);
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
