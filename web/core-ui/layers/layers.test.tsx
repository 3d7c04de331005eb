/*
 * Exercises the layers as a user would, with clicks, presses and Escape on rendered components,
 * and reads the outcome from the DOM and from callback calls. Where a layer leaves its closing to
 * the owner, the test plays the owner and rerenders with new props. Tests of anchored or centred
 * layers first wait for the positioning, which finishes after the render.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { type ComponentProps, createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { Button, SplitButtonComponent } from '../buttons';
import {
  Attached,
  AttachedBalloon,
  BalloonWrapperComponent,
  ClickOutDetector,
  DialogLayer,
  PopoverLayer,
  type ToggleBalloonHandle,
  ToggleBalloonWrapper,
  ToggleDialogLayerWrapper,
} from '.';

/**
 * Floating UI computes positions in a promise. The empty async `act` lets it settle, so that the
 * state update happens inside `act` and not in the middle of a later step.
 */
const positioned = () => act(async () => {});
const press = (name: string) => fireEvent.click(screen.getByText(name));

function pressEscape(target: Element = document.body) {
  fireEvent.keyDown(target, { key: 'Escape' });
  fireEvent.keyUp(target, { key: 'Escape' });
}

// Each expected object names just the values its case is about, since `toMatchObject` ignores the
// others. An explicit null beats a default: it removes the arrow or the attribute. A `popoverId`
// of 'p' gives the label 'p-header', even over the caller's own `aria-labelledby`.
it.each<[ComponentProps<typeof PopoverLayer>, object]>([
  [{}, { modal: 'true', labelledBy: null, arrow: false }],
  [{ showArrow: true, layerArrow: <i /> }, { arrow: true }],
  [
    { showArrow: true, layerArrow: null, 'aria-modal': null },
    { arrow: false, modal: null },
  ],
  [{ popoverId: 'p', 'aria-labelledby': 'own' }, { labelledBy: 'p-header' }],
])('PopoverLayer merges its defaults with props, case %#', async (props, expected) => {
  render(<PopoverLayer show anchorRef={document.body} {...props} />);
  await positioned();
  const layer = screen.getByRole('dialog');
  expect({
    modal: layer.getAttribute('aria-modal'),
    labelledBy: layer.getAttribute('aria-labelledby'),
    arrow: layer.querySelector('.vx-layer-arrow') !== null,
  }).toMatchObject(expected);
});

it('PopoverLayer keeps its content across renders, and asks to close when its anchor is gone', async () => {
  const onRequestClose = vi.fn();
  const popover = (anchor: HTMLElement | null) => (
    <PopoverLayer show showArrow anchorRef={anchor} onRequestClose={onRequestClose}>
      <input />
    </PopoverLayer>
  );
  // With a null anchor the layer waits unmounted, so this render must not ask to close. The single
  // call expected at the end proves that too.
  const { rerender } = render(popover(null));
  rerender(popover(document.body));
  await positioned();
  const input = screen.getByRole('textbox');
  rerender(popover(document.body));
  // The input found before the rerender must still be in the document; a remount would have put a
  // new one in its place.
  expect([input.isConnected, onRequestClose.mock.calls.length]).toEqual([true, 0]);
  rerender(popover(null));
  await positioned();
  expect(onRequestClose).toHaveBeenCalledOnce();
});

it('DialogLayer: Escape goes to the top layer, and a press in it is not outside the lower one', async () => {
  const closed: string[] = [];
  const layers = (showUpper: boolean) =>
    ['lower', 'upper'].map((name) => (
      <DialogLayer key={name} show={name === 'lower' || showUpper} onRequestClose={() => closed.push(name)}>
        {name}
      </DialogLayer>
    ));
  // The lower layer opens first, so that the upper one joins the stack after it and its portal
  // follows in the document.
  const { rerender } = render(layers(false));
  rerender(layers(true));
  await positioned();
  pressEscape();
  fireEvent.pointerDown(screen.getByText('upper'));
  // Only Escape adds an entry; the press adds none, because the upper portal counts as above the
  // lower layer. `splice(0)` also empties the list, so each check sees just the calls since the
  // one before.
  expect(closed.splice(0)).toEqual(['upper']);
  fireEvent.pointerDown(screen.getByText('lower'));
  // The relation is one-way: the lower portal comes before the upper layer, so a press there is
  // outside the upper one.
  expect(closed.splice(0)).toEqual(['upper']);
  fireEvent.pointerDown(document.body);
  expect(closed.splice(0)).toEqual(['lower', 'upper']);
  // Hiding the upper layer takes it off the stack, and the next Escape reaches the lower one.
  rerender(layers(false));
  pressEscape();
  expect(closed).toEqual(['lower']);
});

// The middle case guards the 0: it must count as a given elevation and not fall back to the 4 of
// 'lg'.
it.each([
  [{ size: 'lg' }, 4],
  [{ size: 'lg', elevation: 0 }, 0],
  [{}, 2],
] as const)('BalloonWrapperComponent with %j has elevation %i', (props, level) => {
  render(<BalloonWrapperComponent {...props}>x</BalloonWrapperComponent>);
  expect(screen.getByText('x').style.boxShadow).toBe(`var(--shadow-elevation-${level})`);
});

it.each([
  ['top-right', 'marginInlineEnd', 'marginBlockEnd'],
  ['right', 'marginInlineStart', 'marginBlockStart'],
] as const)('Attached at %s puts its offsets in %s and %s', (direction, marginX, marginY) => {
  render(
    <Attached direction={direction} offsetX="1px" offsetY="2px">
      x
    </Attached>,
  );
  const { style } = screen.getByText('x');
  // At 'top-right' the 2px takes the place of the 8 px gap, at 'right' the 1px does.
  expect([style[marginX], style[marginY]]).toEqual(['1px', '2px']);
});

it('ToggleBalloonWrapper mounts its balloon late, reports each change once, and closes on a click outside', () => {
  const onToggle = vi.fn();
  const ref = createRef<ToggleBalloonHandle>();
  render(
    <ToggleBalloonWrapper ref={ref} onToggle={onToggle}>
      <Button>Open</Button>
      <AttachedBalloon>Inside</AttachedBalloon>
    </ToggleBalloonWrapper>,
  );
  expect(screen.queryByText('Inside')).toBeNull();
  for (const name of ['Open', 'Inside', 'Open']) press(name);
  // The argument is the state before the change: false on opening, true on closing. The press on
  // 'Inside' adds no call.
  expect(onToggle.mock.calls).toEqual([[false], [true]]);

  act(() => ref.current?.toggleBalloon());
  expect(screen.queryByRole('dialog')).not.toBeNull();
  fireEvent.click(document.body);
  expect(onToggle.mock.calls).toEqual([[false], [true], [true]]);
  // Role queries skip hidden elements, so the dialog is not found although its text is still in
  // the document.
  expect([screen.queryByRole('dialog'), screen.getByText('Inside').isConnected]).toEqual([null, true]);
});

it('ToggleBalloonWrapper refuses a single child', () => {
  expect(() =>
    render(
      <ToggleBalloonWrapper>
        <i />
      </ToggleBalloonWrapper>,
    ),
  ).toThrow('should only be given two children');
});

it("ToggleBalloonWrapper: a split button's arrow half toggles, and its main half keeps its own click", () => {
  const onClick = vi.fn();
  render(
    <ToggleBalloonWrapper>
      <SplitButtonComponent onClick={onClick}>Main</SplitButtonComponent>
      <AttachedBalloon />
    </ToggleBalloonWrapper>,
  );
  const halves = screen.getAllByRole('button');
  for (const half of halves) fireEvent.click(half);
  // The main half comes first and has no `aria-expanded`, as it controls nothing; the arrow half
  // has opened the balloon.
  expect(halves.map((half) => half.getAttribute('aria-expanded'))).toEqual([null, 'true']);
  expect(onClick).toHaveBeenCalledOnce();
});

it.each([true, false])('preloadOnInteraction keeps a closed dialog mounted: %s', async (preload) => {
  render(
    <ToggleDialogLayerWrapper
      preloadOnInteraction={preload}
      hideBalloonOnInsideClick
      button={<Button>Open</Button>}
      dialog={
        <>
          <input type="checkbox" />
          <Button>Done</Button>
        </>
      }
    />,
  );
  press('Open');
  fireEvent.click(await screen.findByRole('checkbox'));
  press('Done');
  // The layer itself must leave the page in both cases. What differs is whether its content
  // survives.
  await waitFor(() => expect(document.querySelector('.vx-dialog-layer')).toBeNull());
  press('Open');
  // The tick lives only in the DOM element, so a newly mounted checkbox would come back unticked.
  expect((await screen.findByRole<HTMLInputElement>('checkbox')).checked).toBe(preload);
});

it('ToggleDialogLayerWrapper stays open on the Escape that closes a layer inside it', async () => {
  const onToggle = vi.fn();
  render(
    <ToggleDialogLayerWrapper openByDefault onToggle={onToggle}>
      <Button>Outer</Button>
      <ToggleDialogLayerWrapper button={<Button>Inner</Button>} dialog="Deep" />
    </ToggleDialogLayerWrapper>,
  );
  const inner = await screen.findByText('Inner');
  fireEvent.click(inner);
  await screen.findByText('Deep');
  pressEscape(inner);
  // The first Escape closes the inner dialog alone. The empty call list also shows that
  // `openByDefault` reports no toggle.
  expect([screen.queryByText('Deep'), onToggle.mock.calls]).toEqual([null, []]);
  pressEscape(inner);
  expect(onToggle.mock.calls).toEqual([[true]]);
});

it('ClickOutDetector reports only presses outside, and none after it unmounts', () => {
  const onClickOut = vi.fn();
  const { unmount } = render(
    <ClickOutDetector onClickOut={onClickOut}>
      <b>In</b>
    </ClickOutDetector>,
  );
  fireEvent.mouseDown(screen.getByText('In'));
  fireEvent.mouseDown(document.body);
  unmount();
  fireEvent.mouseDown(document.body);
  expect(onClickOut).toHaveBeenCalledOnce();
});
