/*
 * Drives `Tooltip` through DOM events on a fake clock. `setUp` renders it around a button,
 * `advance` moves the time and lets React apply the result, and `isOpen` reads the state from the
 * button's attributes. The waits follow the default delay of 200 ms and an exit transition that is
 * over after 120 ms.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { ThemeScope } from '../theme';
import { Tooltip, type TooltipProps, tooltipVisibility } from '.';

// The fake clock must be in place before a test renders, since the tooltip starts its timers with
// `window.setTimeout`.
beforeEach(() => void vi.useFakeTimers());

/**
 * The async form also lets pending promises settle, so `advance(0)` flushes work without moving
 * the clock.
 */
const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
/**
 * Holds only while the label differs from the button's `aria-label`; with equal texts this is
 * false for a visible tooltip too.
 */
const isOpen = () => screen.getByRole('button').hasAttribute('aria-describedby');

function setUp(props?: Partial<TooltipProps>) {
  const view = render(
    <ThemeScope theme="dark">
      <Tooltip label="Clip it" {...props}>
        <button type="button" aria-label="Clip" />
      </Tooltip>
    </ThemeScope>,
  );
  return { ...view, anchor: screen.getByRole('button') };
}

it("Tooltip opens after its delay in the anchor's theme, stays while hovered, and then unmounts", async () => {
  const { anchor } = setUp();
  fireEvent.pointerEnter(anchor);
  // One millisecond short of the 200 ms delay, so the next step hits the boundary exactly.
  await advance(199);
  expect(document.querySelector('.vx-tooltip-layer')).toBeNull();
  await advance(1);
  const tooltip = screen.getByRole('tooltip');
  expect(anchor.getAttribute('aria-describedby')).toBe(tooltip.id);
  expect(tooltip.closest('.vx-tooltip-layer.vx-root--theme-dark')).not.toBeNull();

  fireEvent.pointerLeave(anchor);
  // 150 of the 200 ms before closing have passed. Entering the tooltip now cancels the pending
  // close, which the long wait afterwards proves.
  await advance(150);
  fireEvent.pointerEnter(tooltip);
  await advance(1000);
  expect(isOpen()).toBe(true);

  fireEvent.pointerLeave(tooltip);
  await advance(200);
  // The description goes as soon as the state closes, while the element stays for its exit
  // transition.
  expect([isOpen(), tooltip.isConnected]).toEqual([false, true]);
  await advance(120);
  expect(tooltip.isConnected).toBe(false);
});

it.each<[Partial<TooltipProps>, string, boolean]>([
  [{}, 'touch', false],
  [{ touchBehavior: 'hover' }, 'touch', true],
  [{ disabled: true }, 'mouse', false],
  [{ show: false }, 'mouse', false],
  [{ show: true, disabled: true }, 'touch', true],
])('Tooltip with %j under a %s pointer is shown: %s', async (props, pointerType, shown) => {
  // In the last row `show` beats `disabled`, which only holds back the pointer and focus state.
  fireEvent.pointerEnter(setUp(props).anchor, { pointerType });
  await advance(200);
  expect(isOpen()).toBe(shown);
});

it('Tooltip opens on focus after Tab, but not after a mouse press', async () => {
  const { anchor } = setUp();
  fireEvent.keyDown(document.body, { key: 'Tab' });
  fireEvent.focus(anchor);
  await advance(0);
  expect(isOpen()).toBe(true);
  fireEvent.blur(anchor);
  // The press clears the keyboard flag that Tab had set, so the focus after it opens nothing.
  fireEvent.mouseDown(anchor);
  fireEvent.focus(anchor);
  expect(isOpen()).toBe(false);
});

it('Tooltip does not describe a child by its own name', async () => {
  setUp({ label: 'Clip', show: true });
  await advance(0);
  expect([isOpen(), screen.getByRole('tooltip').textContent]).toEqual([false, 'Clip']);
});

it('Tooltip clears isTooltipVisible and its timer when it unmounts while open', async () => {
  const { anchor, unmount } = setUp();
  fireEvent.pointerEnter(anchor);
  await advance(200);
  await advance(120);
  expect(tooltipVisibility.getState().isTooltipVisible).toBe(true);
  // Starts the leave timer, so that the unmount has a pending timer to clear.
  fireEvent.pointerLeave(anchor);
  unmount();
  expect([tooltipVisibility.getState().isTooltipVisible, vi.getTimerCount()]).toEqual([false, 0]);
});
