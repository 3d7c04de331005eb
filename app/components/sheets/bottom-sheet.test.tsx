/*
 * Tests the bottom sheet over both of its backings, the JS sheet and the native one, mostly by the
 * order in which it calls `onClose`, `onDismiss` and `onClosed`. Time is faked, so animations
 * advance only when a test waits. `setUp` renders a sheet and records its callbacks, and
 * `playNativeSheet` stands in for the host's view, recording commands and letting a test fire its
 * events. Keyboard, back button and accessibility are manual ports that a test installs before it
 * renders.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { Activity, useEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { type HostViewDispatch, registerHostView } from '#app/host';
import {
  accessibility,
  backButton,
  createManualAccessibility,
  createManualBackButton,
  createManualKeyboard,
  type KeyboardFrame,
  keyboard,
} from '#app/platform';
import { TestProviders } from '#test/kit';
import { CoreText, DOUBLE_TAP_MS } from '../core';
import { ThemeRegion, useTheme } from '../theme';
import {
  BottomSheet,
  type BottomSheetProps,
  SheetBackingProvider,
  SheetOverlay,
  SheetOverlayHostContext,
} from '.';
import { useHeightByOrientation } from './native-bottom-sheet';
import { NATIVE_SHEET, type NativeSheetProps } from './native-sheet-view';
import type { SheetBacking } from './sheet-backing';

/**
 * Four of these, 68 ms, catch the sheet while it is still on its way in.
 */
const FRAME = 17;
/**
 * Advances the fake clock inside `act`, so that state set by timers and promises is rendered
 * before the next check.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => void vi.useFakeTimers());

/**
 * Renders a hidden sheet and returns the means to drive it. `heard` collects the callbacks in the
 * order of their calls. `props` can replace these callbacks, which then no longer appear in
 * `heard`, but not `visible`, which comes after them.
 */
function setUp(props: Partial<BottomSheetProps> = {}, backing: SheetBacking = 'rn') {
  const heard: string[] = [];
  const tree = (visible: boolean, surface: 'visible' | 'hidden' = 'visible') => (
    <TestProviders>
      <SheetBackingProvider backing={backing}>
        <Activity mode={surface}>
          <BottomSheet
            testID="sheet"
            onClose={() => heard.push('onClose')}
            onDismiss={() => heard.push('onDismiss')}
            onClosed={() => heard.push('onClosed')}
            {...props}
            visible={visible}
          >
            <CoreText>body</CoreText>
          </BottomSheet>
        </Activity>
      </SheetBackingProvider>
    </TestProviders>
  );
  const { rerender, unmount } = render(tree(false));
  return {
    heard,
    unmount,
    show: (visible: boolean) => rerender(tree(visible)),
    // A hidden `Activity` keeps the state of its children but cleans up their effects, as when a
    // screen is covered. `show` makes the surface visible again.
    hideSurface: (visible = false) => rerender(tree(visible, 'hidden')),
  };
}

// The sheet opens inside the `overlay` theme, yet its content must see the `dark` one.
it('BottomSheet is opaque when controls over a video open it', async () => {
  const ThemeName = () => <CoreText>{useTheme().name}</CoreText>;
  render(
    <TestProviders>
      <ThemeRegion theme="overlay">
        <BottomSheet visible onClose={vi.fn()}>
          <ThemeName />
        </BottomSheet>
      </ThemeRegion>
    </TestProviders>,
  );
  await wait(500);
  screen.getByText('dark');
});

// Each row holds a name, the steps and the expected calls. A number waits for that many
// milliseconds. A close that is turned back or cut off by unmounting reports nothing, and two
// complete ones report twice.
it.each<[string, (string | number)[], string[]]>([
  ['never shown', ['hide', 1000], []],
  ['shown and closed', ['show', 500, 'hide', 1000], ['onClosed']],
  ['closed before its first frame', ['show', 'hide', 1000], ['onClosed']],
  ['closed on its way in', ['show', 4 * FRAME, 'hide', 1000], ['onClosed']],
  ['shown again on its way out', ['show', 500, 'hide', 100, 'show', 1000], []],
  ['and then closed', ['show', 500, 'hide', 100, 'show', 500, 'hide', 1000], ['onClosed']],
  ['shown twice', ['show', 500, 'hide', 500, 'show', 500, 'hide', 500], ['onClosed', 'onClosed']],
  ['gone on its way out', ['show', 500, 'hide', 100, 'unmount', 1000], []],
])('BottomSheet reports each close once: %s', async (_, steps, reports) => {
  const { heard, show, unmount } = setUp();
  for (const step of steps) {
    if (typeof step === 'number') await wait(step);
    else if (step === 'unmount') unmount();
    else show(step === 'show');
  }
  expect(heard).toEqual(reports);
});

it('BottomSheet has a screen reader read its name once', async () => {
  const port = createManualAccessibility();
  accessibility.install(port);
  port.set({ isScreenReaderOn: true });
  const focus = vi.spyOn(HTMLElement.prototype, 'focus');
  render(
    <TestProviders>
      <BottomSheet visible title="Emotes" onClose={vi.fn()} />
    </TestProviders>,
  );
  await wait(1000);
  // `contexts` holds the `this` of each call, here the element that was focused. Only calls on the
  // title count.
  expect(focus.mock.contexts.filter((view) => view === screen.getByText('Emotes'))).toHaveLength(1);
});

it('BottomSheet keeps its content mounted until the closing animation ends', async () => {
  const { show } = setUp();
  expect(screen.queryByText('body')).toBeNull();
  show(true);
  await wait(500);
  show(false);
  // 100 ms is within the closing animation, and the 500 ms below take it past its end.
  await wait(100);
  expect(screen.queryByText('body')).not.toBeNull();
  await wait(500);
  expect(screen.queryByText('body')).toBeNull();
});

it('BottomSheet has left when its surface is hidden during the closing animation', async () => {
  const { heard, show, hideSurface } = setUp();
  show(true);
  await wait(500);
  show(false);
  await wait(100);
  // Hiding the surface cleans up the effects in the middle of the animation. The sheet must still
  // finish its close, or its content would be back when the surface returns.
  hideSurface();
  await wait(500);
  expect(screen.queryByText('body')).toBeNull();
  // Shows the surface again with the sheet closed, which must not add a second `onClosed`.
  show(false);
  await wait(500);
  expect(heard).toEqual(['onClosed']);
});

it('BottomSheet closes in the same time with reduced motion', async () => {
  const port = createManualAccessibility();
  accessibility.install(port);
  port.set({ isReduceMotionOn: true });
  const { heard, show } = setUp();
  show(true);
  await wait(500);
  show(false);
  await wait(100);
  // Still nothing after 100 ms: reduced motion must not make the sheet report its close at once.
  expect(heard).toEqual([]);
  await wait(500);
  expect(heard).toEqual(['onClosed']);
});

it('BottomSheet calls onDismiss on a press outside or the back action', async () => {
  const back = createManualBackButton();
  backButton.install(back);
  const { heard, show } = setUp();
  // Both ways of putting the sheet away must give the same calls, so one sheet goes through them
  // in turn.
  for (const putAway of [() => fireEvent.click(screen.getByTestId('sheet-backdrop')), () => back.press()]) {
    show(true);
    await wait(500);
    act(() => void putAway());
    // Closing is up to the owner.
    expect(heard.splice(0)).toEqual(['onClose']);
    show(false);
    await wait(500);
    // `onDismiss` waits for the end of the close and comes just before `onClosed`.
    expect(heard.splice(0)).toEqual(['onDismiss', 'onClosed']);
  }
  // A closed sheet must no longer take the back button, so the press goes unhandled.
  expect(back.press()).toBe(false);
});

it('BottomSheet avoids the keyboard on request, and a press outside first dismisses the keyboard', async () => {
  const port = createManualKeyboard();
  keyboard.install(port);
  const { heard, show } = setUp({ avoidKeyboard: true });
  show(true);
  await wait(500);
  // The element after the backdrop makes room for the keyboard by its bottom padding.
  const lift = () => screen.getByTestId('sheet-backdrop').nextElementSibling as HTMLElement;
  act(() => port.show(300));
  expect(lift().style.paddingBottom).toBe('300px');
  // With the keyboard up, this press only puts the keyboard away. The next one asks to close.
  fireEvent.click(screen.getByTestId('sheet-backdrop'));
  expect([lift().style.paddingBottom, heard]).toEqual(['0px', []]);
  fireEvent.click(screen.getByTestId('sheet-backdrop'));
  expect(heard).toEqual(['onClose']);
});

it('BottomSheet makes way as soon as the keyboard starts to move, and follows one that turns back', async () => {
  // Holds the listener for each event, so the test can fire one event at a time, which the manual
  // keyboard's `show` doesn't.
  const listeners = new Map<string, (frame: KeyboardFrame) => void>();
  let frame: KeyboardFrame | null = null;
  keyboard.install({
    ...createManualKeyboard(),
    metrics: () => frame,
    subscribe(event, listener) {
      listeners.set(event, listener);
      return { remove: () => void listeners.delete(event) };
    },
  });
  setUp({ avoidKeyboard: true }).show(true);
  await wait(500);
  // In the middle the keyboard turns back: `willShow` follows `willHide` without a `didHide`
  // between them.
  const steps = [
    ['willShow', 300],
    ['didShow', 300],
    ['willShow', 350],
    ['didShow', 350],
    ['willHide', 0],
    ['willShow', 350],
    ['willHide', 0],
    ['didHide', 0],
  ] as const;
  for (const [event, height] of steps) {
    const next = { height, durationMs: 250 };
    // `metrics` changes only with the `did` events. During a `will` event it still gives the old
    // frame, so the sheet has to follow the event's own height.
    if (event.startsWith('did')) frame = height > 0 ? next : null;
    act(() => listeners.get(event)?.(next));
    const lift = screen.getByTestId('sheet-backdrop').nextElementSibling as HTMLElement;
    expect(lift.style.paddingBottom, event).toBe(`${height}px`);
  }
});

// A host must hear false before it is left, whether for another host or by unmounting. Otherwise
// it would go on believing that it is covered. An overlay that was never visible reports nothing.
it('SheetOverlay reports to its sheet whether an overlay covers it, as long as there is one', () => {
  const heard: string[] = [];
  const hosts = {
    first: (is: boolean) => heard.push(`first ${is}`),
    second: (is: boolean) => heard.push(`second ${is}`),
  };
  const tree = (visible: boolean, host: keyof typeof hosts) => (
    <TestProviders>
      <SheetOverlayHostContext value={hosts[host]}>
        <SheetOverlay visible={visible} onDismiss={() => {}} />
      </SheetOverlayHostContext>
    </TestProviders>
  );
  const { rerender, unmount } = render(tree(false, 'first'));
  expect(heard).toEqual([]);
  rerender(tree(true, 'first'));
  rerender(tree(true, 'second'));
  unmount();
  expect(heard).toEqual(['first true', 'first false', 'second true', 'second false']);
});

it('useHeightByOrientation remembers a height per orientation, ignoring those measured with the keyboard up', () => {
  const port = createManualKeyboard();
  keyboard.install(port);
  const { result } = renderHook(useHeightByOrientation);
  // Waits after the report, since a height counts only once it has settled.
  const report = (height: number) => {
    act(() => result.current.report(height));
    act(() => vi.advanceTimersByTime(1000));
  };
  // Followed at once by 200, so this height is never kept.
  act(() => result.current.report(100));
  report(200);
  const { heights } = result.current;
  expect(Object.values(heights)).toEqual([200]);
  // An unchanged height must keep the same `heights` object, which `toBe` checks by identity at
  // the end.
  report(200);
  port.show(300);
  // Measured with the keyboard up, so 50 must not replace the 200.
  report(50);
  expect(result.current.heights).toBe(heights);
});

/** Fakes the native sheet: it either refuses to present or is driven by the test. */
function playNativeSheet({ refuses }: { refuses: boolean }) {
  // `events` is replaced at each render, so a test fires the callbacks of the latest one.
  const sheet = { commands: [] as string[], events: {} as NativeSheetProps };
  registerHostView(NATIVE_SHEET, ({ ref, children, ...props }) => {
    sheet.events = props as unknown as NativeSheetProps;
    // Without dependencies it runs after each render and renews the handle through which the sheet
    // sends its commands.
    useEffect(() => {
      const handle = ref as { current: HostViewDispatch | null };
      handle.current = {
        dispatch(command) {
          sheet.commands.push(command);
          // Refuses within the `present` call itself, before `dispatch` has returned.
          if (refuses) (props as unknown as NativeSheetProps).onPresentRefused();
        },
      };
    });
    return <div data-testid="native">{children}</div>;
  });
  return sheet;
}

it('BottomSheet uses the native sheet, which the viewer can drag away', async () => {
  const sheet = playNativeSheet({ refuses: false });
  const { heard, show } = setUp({}, 'native');
  show(true);
  expect(sheet.commands).toEqual(['present']);
  expect(screen.getByTestId('native').textContent).toBe('body');
  // The viewer's drag first asks the owner to close. The other two callbacks wait until the sheet
  // has gone.
  act(() => sheet.events.onWillDismiss());
  expect(heard).toEqual(['onClose']);
  show(false);
  act(() => sheet.events.onDidDismiss());
  expect(heard).toEqual(['onClose', 'onDismiss', 'onClosed']);
  // The host has closed the sheet by itself, so no `dismiss` may be sent after it.
  expect(sheet.commands).toEqual(['present']);
  expect(screen.queryByText('body')).toBeNull();
});

it.each<[string, ('onWillDismiss' | 'onDidDismiss')[]]>([
  ['says at once that it closes and has gone', ['onWillDismiss', 'onDidDismiss']],
  ['only says that it has gone', ['onDidDismiss']],
])('BottomSheet leaves the native sheet closed if the host %s', (_, events) => {
  const sheet = playNativeSheet({ refuses: false });
  // Replaces the recording `onClose` with an owner that closes at once, so `heard` holds only the
  // other two calls.
  const { heard, show } = setUp({ onClose: () => show(false) }, 'native');
  show(true);
  // Events of the same moment arrive before anything renders.
  act(() => {
    for (const event of events) sheet.events[event]();
  });
  expect([sheet.commands, heard]).toEqual([['present'], ['onDismiss', 'onClosed']]);
  expect(screen.queryByText('body')).toBeNull();
});

it('BottomSheet covers the native sheet, too, until the double tap that opened it is over', async () => {
  playNativeSheet({ refuses: false });
  const { show } = setUp({}, 'native');
  show(true);
  const body = screen.getByText('body');
  // The cover is the element right after the body. It must go once `DOUBLE_TAP_MS` has passed.
  expect(body.nextElementSibling).not.toBeNull();
  await wait(DOUBLE_TAP_MS);
  expect(body.nextElementSibling).toBeNull();
});

// Each row holds the steps, the commands sent to the host and the calls heard. A covered surface
// takes the native sheet away without counting as a close, so `onClosed` comes only if `visible`
// was turned off as well.
it.each<[string, string[], string[], string[]]>([
  ['hidden with its surface', ['show', 'cover', 'gone', 'show'], ['present', 'dismiss', 'present'], []],
  ['back before it has gone', ['show', 'cover', 'show', 'gone'], ['present', 'dismiss', 'present'], []],
  ['closed while hidden', ['show', 'cover', 'gone', 'close', 'hide'], ['present', 'dismiss'], ['onClosed']],
  ['hidden while closing', ['show', 'hide', 'close', 'gone', 'hide'], ['present', 'dismiss'], ['onClosed']],
  ['reopened at once', ['show', 'hide', 'show', 'gone'], ['present', 'dismiss', 'present'], []],
  ['unmounted while open', ['show', 'unmount'], ['present', 'dismiss'], []],
])('BottomSheet presents the native sheet only while it shows: %s', (_, steps, commands, reports) => {
  const sheet = playNativeSheet({ refuses: false });
  const { heard, show, hideSurface, unmount } = setUp({}, 'native');
  const actions: Record<string, () => void> = {
    show: () => show(true),
    hide: () => show(false),
    // Hides the surface while `visible` stays on. `close` hides it with `visible` off.
    cover: () => hideSurface(true),
    close: () => hideSurface(false),
    // The host sends the same events when the sheet was told to leave. No row expects `onClose` or
    // `onDismiss`, as the viewer did nothing.
    gone() {
      act(() => sheet.events.onWillDismiss());
      act(() => sheet.events.onDidDismiss());
    },
    unmount,
  };
  for (const step of steps) actions[step]?.();
  expect([sheet.commands, heard]).toEqual([commands, reports]);
});

it('BottomSheet falls back to the JS sheet when the native one refuses, and for a side panel', async () => {
  const sheet = playNativeSheet({ refuses: true });
  const refused = setUp({}, 'native');
  refused.show(true);
  await wait(500);
  // Asked once, the native sheet is removed after its refusal and not tried again in this showing.
  expect([sheet.commands, screen.queryByTestId('native')]).toEqual([['present'], null]);
  refused.show(false);
  await wait(500);
  expect(refused.heard).toEqual(['onClosed']);

  const side = setUp({ renderAsAboveBreakpoint: 'side', breakpointCondition: () => true }, 'native');
  side.show(true);
  // Still the one command from the refused sheet: a side panel goes straight to the JS sheet.
  expect(sheet.commands).toEqual(['present']);
  expect(screen.queryByText('body')).not.toBeNull();
});
