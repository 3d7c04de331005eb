/*
 * Checks how the overlays behave together: the order of callbacks, which windows survive others,
 * what counts as covering the screen, and where floating content is rendered and moved. Most tests
 * render a small tree, change its props through `rerender` and look at what is left in the
 * document or what the callbacks have recorded. Time stands still unless a test advances it with
 * `wait`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Activity, createRef } from 'react';
import { type HostInstance, Platform, Text, View } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders, TestProviders } from '#test/kit';
import { useIsLayerOpen } from '../attention';
import { darkTheme, lightTheme, ThemeProvider } from '../theme';
import {
  BackButton,
  ConfirmationDialog,
  DropDownMenu,
  type DropDownMenuItemProps,
  FTUEPopover,
  ModalWindow,
  OverlayProvider,
  Tooltip,
} from '.';

/**
 * The ref stays empty, so there is no anchor to measure. That is enough for cases that only ask
 * whether a mounted popover counts as a layer.
 */
const POPOVER = {
  show: true,
  anchorRef: createRef<HostInstance>(),
  dismissButton: { accessibilityLabel: 'Close', onPress: noop },
  onRequestClose: noop,
};

it('ConfirmationDialog runs its action before it asks to be closed', () => {
  const heard: string[] = [];
  renderWithProviders(
    <ConfirmationDialog
      show
      title="Block nira"
      actionButtonProps={{ label: 'Block', onAction: () => heard.push('action') }}
      cancelButtonProps={{ label: 'Back' }}
      onRequestClose={() => heard.push('close')}
    />,
  );
  // `show` never changes here, so the dialog is still there for the second press. The string
  // matches a whole text, which keeps the title from being found as well.
  fireEvent.click(screen.getByText('Block'));
  fireEvent.click(screen.getByText('Back'));
  expect(heard).toEqual(['action', 'close', 'close']);
});

it('ModalWindow: on iOS, one that opens by itself outlives the window that it had to open in', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const windows = (...names: string[]) => (
    <TestProviders>
      {names.map((name) => (
        <ModalWindow key={name} accessibilityLabel={name} opensByItself={name !== 'Sheet'}>
          <Text>{name}</Text>
        </ModalWindow>
      ))}
    </TestProviders>
  );
  const { rerender } = render(windows('Sheet'));
  const shows = (...names: string[]) => {
    rerender(windows(...names));
    return ['Sheet', 'Notice', 'Challenge'].filter((name) => screen.queryByText(name));
  };
  expect(shows('Sheet', 'Notice')).toEqual(['Sheet', 'Notice']);
  expect(shows('Sheet', 'Notice', 'Challenge')).toEqual(['Sheet', 'Notice', 'Challenge']);
  // The sheet goes first, though the other two opened while it was showing; then the notice goes
  // from under the challenge. `queryByText` throws on two matches, so a window that was shown
  // twice would fail as well.
  expect(shows('Notice', 'Challenge')).toEqual(['Notice', 'Challenge']);
  expect(shows('Challenge')).toEqual(['Challenge']);
  expect(shows()).toEqual([]);
});

it('ModalWindow: returns after an Activity has hidden it while it was still sliding in', () => {
  const sliding = (
    <ModalWindow accessibilityLabel="Report" animation="slide">
      <Text>Report</Text>
    </ModalWindow>
  );
  const surface = (mode: 'visible' | 'hidden') => (
    <TestProviders>
      <Activity mode={mode}>{sliding}</Activity>
    </TestProviders>
  );
  const { rerender } = render(surface('visible'));
  // No time passes between the renders, so the slide is still at its start when the window is
  // hidden. An `Activity` keeps state but cleans up effects, which then run again on return.
  for (const mode of ['hidden', 'visible'] as const) rerender(surface(mode));
  screen.getByText('Report');
});

it.each([
  ['a window', true, <ModalWindow key="window" accessibilityLabel="Sheet" />],
  ['a popover that dims the screen', true, <FTUEPopover key="dims" {...POPOVER} scrim />],
  ['a small popover', false, <FTUEPopover key="small" {...POPOVER} />],
  ["a tray's page", false, <BackButton key="back" onPress={noop} />],
])('useIsLayerOpen: %s covers the screen: %s', (_what, isCovering, element) => {
  let isOpen = false;
  function Ad() {
    // Read on each render of `Ad`, so the last value counts: a layer that registers after the
    // first render has to make `Ad` render again.
    isOpen = useIsLayerOpen();
    return element;
  }
  renderWithProviders(
    <OverlayProvider>
      <Ad />
    </OverlayProvider>,
  );
  expect(isOpen).toBe(isCovering);
});

it('DropDownMenu calls the latest onDismiss once after each closing', () => {
  const items: DropDownMenuItemProps[] = [{ children: 'Newest' }];
  const heard: string[] = [];
  const anchorRef = createRef<HostInstance>();
  const menu = (show: boolean, name = 'first') => (
    <TestProviders>
      <DropDownMenu
        show={show}
        onDismiss={() => heard.push(name)}
        anchorRef={anchorRef}
        items={items}
        accessibilityLabel="Sort"
        onRequestClose={() => {}}
      />
    </TestProviders>
  );
  const { rerender, unmount } = render(menu(false));
  rerender(menu(true));
  expect(screen.queryByText('Newest')).not.toBeNull();
  expect(heard).toEqual([]);
  // The callback is swapped in the same render that closes the menu, so "second" is expected, not
  // the "first" it was opened with. Rendering it closed once more adds nothing, and neither does
  // unmounting it while open.
  rerender(menu(false, 'second'));
  expect(screen.queryByText('Newest')).toBeNull();
  rerender(menu(false, 'third'));
  expect(heard).toEqual(['second']);
  rerender(menu(true));
  unmount();
  expect(heard).toEqual(['second']);
});

it('Tooltip renders in the surrounding overlay layer, and is removed afterwards', () => {
  const tooltip = (visible: boolean) => (
    <TestProviders>
      <OverlayProvider>
        <View testID="screen">
          <Tooltip label="Two years" visible={visible}>
            <View testID="badge" />
          </Tooltip>
        </View>
      </OverlayProvider>
    </TestProviders>
  );
  const { rerender } = render(tooltip(true));
  // The label is outside the view that contains the tooltip, so an ancestor's clipping there can't
  // cut it off.
  expect(screen.getByTestId('screen').contains(screen.getByText('Two years'))).toBe(false);
  rerender(tooltip(false));
  expect(screen.queryByText('Two years')).toBeNull();
});

// Applies to the tests above as well, since hooks are registered for the whole file before any
// test runs.
beforeEach(() => void vi.useFakeTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

it("FTUEPopover renders in its caller's theme, and follows an anchor that settles far enough away", async () => {
  const frame = { x: 100, y: 300, width: 1, height: 1 };
  const anchorRef = {
    current: {
      // Answers at once with the current `frame`, so changing `frame.x` moves the anchor. The
      // component learns of it only when it measures again, which the new token prompts.
      measureInWindow: (tell: (...frame: number[]) => void) =>
        tell(frame.x, frame.y, frame.width, frame.height),
    } as unknown as HostInstance,
  };
  const popover = (token: number) => (
    <TestProviders>
      <OverlayProvider>
        <ThemeProvider theme={lightTheme}>
          <FTUEPopover
            show
            anchorRef={anchorRef}
            remeasureToken={token}
            onRequestClose={() => {}}
            description="Drag me"
            dismissButton={{ onPress() {}, accessibilityLabel: 'Dismiss' }}
            testID="hint"
          />
        </ThemeProvider>
      </OverlayProvider>
    </TestProviders>
  );
  // Wide enough that nothing is held at an edge.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockImplementation(function (this: HTMLElement) {
    // The bubble's direct parent is 60 wide, and everything else 390. Even centred on the anchor
    // at 130, it would span only about 100 to 160.
    return this.firstElementChild?.matches('[data-testid="hint"]') ? 60 : 390;
  });
  const { rerender } = render(popover(0));
  await wait(500);
  const bubble = screen.getByTestId('hint');
  expect(getComputedStyle(bubble).backgroundColor).not.toBe(darkTheme.colors.backgroundFloat);
  const shift = () =>
    /translateX\((.+?)px\)/.exec((bubble.parentElement as HTMLElement).style.transform)?.[1];

  const moveTo = async (x: number, token: number, ms = 1000) => {
    frame.x = x;
    rerender(popover(token));
    await wait(ms);
  };
  // 10 from the first place at 100 is too little to follow. 30 is enough, but the bubble still
  // waits at 250 ms and has moved by 550 ms. The shift counts from where it was first placed: 130
  // - 100 = 30.
  await moveTo(110, 1);
  expect(shift()).toBe('0');
  await moveTo(130, 2, 250);
  expect(shift()).toBe('0');
  await wait(300);
  expect(shift()).toBe('30');
  vi.restoreAllMocks();
});
