import { act, render, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createListeners, createManualKeyboard, type KeyboardEvent, keyboard, noop } from '#app/platform';
import { ChannelProvider, type ChatTrayName } from '#app/theatre-session';
import { testChannel, userOf } from '#test/kit';
import { RELEASE_MS, useTrayRoom } from './tray-keyboard-handoff';
import { useChatInput } from './use-chat-input';

let keys = createManualKeyboard();
const dismiss = vi.fn();
beforeEach(() => {
  vi.useFakeTimers();
  keys = createManualKeyboard();
  dismiss.mockClear();
  // As on a phone, a dismissed keyboard leaves only later.
  keyboard.install({ ...keys, dismiss });
});

const hasTray = (name: string): name is ChatTrayName => name === 'emote' || name === 'cheer';

function openInput() {
  const field = { current: { focus: noop, blur: () => hook.result.current.onFocusChange(false) } };
  const seen: { current?: ReturnType<typeof useChatInput> } = {};
  function Panel() {
    seen.current = useChatInput({ field, hasTray });
    return null;
  }
  const screenOf = (login: string, stage: string) => (
    <ChannelProvider value={testChannel(userOf(login))}>
      <Panel key={stage} />
    </ChannelProvider>
  );
  const { rerender } = render(screenOf('orla', 'upright'));
  const hook = { result: seen as { current: ReturnType<typeof useChatInput> } };
  return {
    ...hook,
    show: (login: string, stage: string) => rerender(screenOf(login, stage)),
    open: (name: string) => act(() => hook.result.current.openTray(name)),
    focus: () => act(() => hook.result.current.onFocusChange(true)),
  };
}

it('useChatInput keeps one tray open at a time, also after a rotation, and none after a change of channel', () => {
  const { result, open, show } = openInput();
  open('emote');
  open('cheer');
  open('points');
  expect(result.current.tray).toBe('cheer');
  show('orla', 'wide');
  expect(result.current.tray).toBe('cheer');
  act(() => result.current.closeTray());
  expect(result.current.tray).toBe(null);
  open('cheer');
  show('pax', 'wide');
  expect(result.current).toMatchObject({ tray: null, surfaceHeight: 0 });
});

it('useChatInput keeps a closed tray’s room until the keyboard has taken it', () => {
  const { result, open, focus } = openInput();
  open('emote');
  const { surfaceHeight } = result.current;
  focus();
  expect(result.current).toMatchObject({ tray: null, surfaceHeight, isTyping: true });
  act(() => keys.show(280));
  expect(result.current.surfaceHeight).toBe(0);
});

it('useChatInput gives the tray’s room to the keyboard, and takes it back, as soon as iOS moves that', () => {
  const isMoved = (event: KeyboardEvent) => event.startsWith('did');
  let height = 0;
  keyboard.install({
    ...keys,
    isVisible: () => height > 0,
    metrics: () => (height > 0 ? { height, durationMs: 0 } : null),
    // The animation never ends.
    subscribe: (event, listener) => (isMoved(event) ? { remove: noop } : keys.subscribe(event, listener)),
  });
  const { result, open, focus } = openInput();
  open('emote');
  focus();
  expect(result.current.surfaceHeight).toBeGreaterThan(0);
  act(() => keys.show(280));
  expect(result.current.surfaceHeight).toBe(0);

  height = 280;
  const room = renderHook(() => useTrayRoom(280)).result;
  expect(room.current).toBe(0);
  act(() => keys.hide());
  expect(room.current).toBe(280);
});

it('useChatInput opens a tray behind a leaving keyboard, and refuses the focus meanwhile', () => {
  const { result, open, focus } = openInput();
  focus();
  act(() => keys.show(280));
  open('emote');
  focus();
  expect(result.current).toMatchObject({ tray: 'emote', isTyping: true, isTrayAboveKeyboard: false });
  act(() => keys.hide());
  expect(result.current).toMatchObject({ tray: 'emote', isTyping: false });

  // The tray's own search field.
  act(() => keys.show(280));
  expect(result.current).toMatchObject({ tray: 'emote', isTrayAboveKeyboard: true });
});

it('useChatInput dismisses a keyboard that opens after the tray, and stops waiting for one that stays', () => {
  const { result, open, focus } = openInput();
  focus();
  open('emote');
  dismiss.mockClear();
  act(() => keys.show(280));
  expect(dismiss).toHaveBeenCalledOnce();
  act(() => result.current.closeTray());
  expect(result.current.isTyping).toBe(true);
  act(() => void vi.advanceTimersByTime(RELEASE_MS));
  expect(result.current.isTyping).toBe(false);
});

/** A phone's keyboard, whose events come one by one. Android has none before it moves. */
function installPhoneKeyboard(system: 'ios' | 'android') {
  const listeners = createListeners<[KeyboardEvent]>();
  let isVisible = false;
  const frame = () => ({ height: isVisible ? 280 : 0, durationMs: 0 });
  keyboard.install({
    isVisible: () => isVisible,
    isOurs: () => isVisible,
    metrics: () => (isVisible ? frame() : null),
    dismiss: noop,
    subscribe: (event, listener) => listeners.add((happened) => happened === event && listener(frame())),
  });
  return (event: KeyboardEvent) => {
    if (event === 'didShow') isVisible = true;
    if (event === 'didHide') isVisible = false;
    if (system === 'ios' || event.startsWith('did')) listeners.notify(event);
  };
}

/**
 * What is below the composer after each step: the tray, the tray above its own keyboard ("raised"), the room of a closed tray
 * ("kept"), or none of these. In capitals while the composer has its layout for typing. The last column is for Android, where
 * it differs.
 */
it.each<[string, string, string, string?]>([
  [
    'the keyboard makes way for a tray',
    'field willShow didShow tray willHide didHide',
    'NONE NONE NONE TRAY TRAY tray',
  ],
  [
    'a tray makes way for the keyboard',
    'tray field willShow didShow wait',
    'tray KEPT NONE NONE NONE',
    'tray KEPT KEPT NONE NONE',
  ],
  [
    'a tray opens before the keyboard is up',
    'field tray willShow didShow willHide didHide',
    'NONE tray tray TRAY TRAY tray',
  ],
  [
    'the field is tapped while the keyboard leaves',
    'field willShow didShow tray field didHide',
    'NONE NONE NONE TRAY TRAY tray',
  ],
  ['a hardware keyboard, so none comes', 'tray field wait', 'tray KEPT NONE'],
  [
    'a late keyboard is that of the tray’s search field',
    'field tray wait willShow didShow',
    'NONE tray tray tray raised',
  ],
  ['a keyboard that stays', 'field didShow tray wait close wait', 'NONE NONE TRAY TRAY NONE none'],
  [
    'a keyboard that turns back on its way',
    'tray field willShow willHide didHide',
    'tray KEPT NONE KEPT NONE',
    'tray KEPT KEPT KEPT NONE',
  ],
])('useChatInput, when keyboard and tray change places: %s', (_case, steps, ios, android = ios) => {
  const run = (system: 'ios' | 'android') => {
    const send = installPhoneKeyboard(system);
    const { result, open, focus } = openInput();
    const actions: Record<string, () => void> = {
      field: focus,
      tray: () => open('emote'),
      close: () => act(() => result.current.closeTray()),
      wait: () => act(() => void vi.advanceTimersByTime(1000)),
    };
    const look = () => {
      const { tray, surfaceHeight, isTyping, isTrayAboveKeyboard } = result.current;
      const place = tray ? (isTrayAboveKeyboard ? 'raised' : 'tray') : surfaceHeight > 0 ? 'kept' : 'none';
      return isTyping ? place.toUpperCase() : place;
    };
    return steps
      .split(' ')
      .map((step) => {
        const action = actions[step] ?? (() => act(() => send(step as KeyboardEvent)));
        action();
        return look();
      })
      .join(' ');
  };
  expect([run('ios'), run('android')]).toEqual([ios, android]);
});
