import { act, render, renderHook } from '@testing-library/react';
import { type ReactNode, StrictMode } from 'react';
import type { HostInstance } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { colorUnderScrim, MeasurementRootProvider, useAnchoredPosition, useMovableMeasurementRoot } from '.';
import { placeBeside } from './placement';

it.each([
  ['red', 'black', 'rgba(0, 0, 0, 0.2)', 'rgb(204, 0, 0)'],
  ['rgba(255, 0, 0, 0.6)', '#ffffff', 'transparent', 'rgb(255, 102, 102)'],
  ['red', 'rgba(255, 255, 255, 0.5)', '#0000ff', 'rgb(0, 0, 255)'],
  ['rgba(0, 0, 0, 0.6)', 'rgba(255, 255, 255, 0.1)', 'transparent', 'rgb(102, 102, 102)'],
  ['#030303', 'black', 'rgba(0, 0, 0, 0.2)', 'rgb(2, 2, 2)'],
  ['#FF0000', 'nonsense', 'black', '#FF0000'],
])('colorUnderScrim: %s on %s under %s is %s', (color, backdrop, scrim, seen) => {
  expect(colorUnderScrim(color, backdrop, scrim)).toBe(seen);
});

const bounds = { x: 0, y: 100, width: 400, height: 600 };
const size = { width: 200, height: 100 };

it.each([
  ['top', { x: 150, y: 400 }, { left: 70, top: 180, side: 'top', pointer: 100 }],
  ['top', { x: 150, y: 150 }, { left: 70, top: 110, side: 'bottom', pointer: 100 }],
  ['bottom', { x: 0, y: 400 }, { left: 8, top: 360, side: 'bottom', pointer: 12 }],
  ['bottom-end', { x: 350, y: 400 }, { left: 190, top: 360, side: 'bottom', pointer: 180 }],
  ['bottom-start', { x: 100, y: 400 }, { left: 100, top: 360, side: 'bottom', pointer: 20 }],
  ['right', { x: 100, y: 400 }, { left: 160, top: 270, side: 'right', pointer: 50 }],
  ['right', { x: 300, y: 400 }, { left: 80, top: 270, side: 'left', pointer: 50 }],
] as const)('placeBeside puts a box %s of its anchor at %j', (placement, at, place) => {
  const anchor = { ...at, width: 40, height: 40 };
  expect(placeBeside({ anchor, size, bounds, placement, gap: 20 })).toEqual(place);
});

it('placeBeside starts at the right where the layout does', () => {
  const anchor = { x: 200, y: 400, width: 40, height: 40 };
  const place = placeBeside({ anchor, size, bounds, placement: 'bottom-start', gap: 0, isRightToLeft: true });
  expect(place.left).toBe(40);
});

const FRAME_MS = 16;
let moveRoot: (point: { x: number; y: number }) => void;
function Moving({ children }: { children?: ReactNode }) {
  const [root, move] = useMovableMeasurementRoot();
  moveRoot = move;
  return <MeasurementRootProvider root={root}>{children}</MeasurementRootProvider>;
}

beforeEach(() => void vi.useFakeTimers());

function follow(initial: { visible: boolean; remeasureToken?: unknown }) {
  const frame = { x: 10, y: 20, width: 30, height: 40 };
  const measureInWindow = vi.fn((tell: (x: number, y: number, width: number, height: number) => void) =>
    tell(frame.x, frame.y, frame.width, frame.height),
  );
  const anchorRef = { current: { measureInWindow } as unknown as HostInstance };
  const hook = renderHook((props) => useAnchoredPosition({ anchorRef, ...props }), {
    initialProps: initial,
    wrapper: Moving,
  });
  return { ...hook, frame, measureInWindow };
}

it('useAnchoredPosition measures a resting anchor once, and again when its surface moves', () => {
  const { result, rerender, measureInWindow } = follow({ visible: true });
  act(() => vi.advanceTimersByTime(1000));
  expect(measureInWindow).toHaveBeenCalledTimes(1);
  const first = result.current;
  expect(first).toEqual({ x: 10, y: 20, width: 30, height: 40 });

  act(() => moveRoot({ x: 5, y: 7 }));
  expect(result.current).toEqual({ x: 15, y: 27, width: 30, height: 40 });
  act(() => moveRoot({ x: 5, y: 7 }));
  expect(measureInWindow).toHaveBeenCalledTimes(2);

  rerender({ visible: false });
  act(() => moveRoot({ x: 0, y: 0 }));
  expect(measureInWindow).toHaveBeenCalledTimes(2);
});

it('useAnchoredPosition follows a moving anchor on every frame, until it has been still for a while', () => {
  const { result, rerender, frame, measureInWindow } = follow({ visible: true, remeasureToken: 1 });
  const first = result.current;
  act(() => vi.advanceTimersByTime(5 * FRAME_MS));
  expect(measureInWindow).toHaveBeenCalledTimes(6);
  expect(result.current).toBe(first);
  frame.x = 50;
  act(() => vi.advanceTimersByTime(FRAME_MS));
  expect(result.current?.x).toBe(50);

  act(() => vi.advanceTimersByTime(2000));
  const calls = measureInWindow.mock.calls.length;
  act(() => vi.advanceTimersByTime(2000));
  expect(measureInWindow).toHaveBeenCalledTimes(calls);

  rerender({ visible: true, remeasureToken: 2 });
  act(() => vi.advanceTimersByTime(FRAME_MS));
  expect(measureInWindow).toHaveBeenCalledTimes(calls + 2);
  rerender({ visible: false, remeasureToken: 2 });
  act(() => vi.advanceTimersByTime(2000));
  expect(measureInWindow).toHaveBeenCalledTimes(calls + 2);
});

it('useAnchoredPosition measures again after the window has changed its size', () => {
  const { result, frame } = follow({ visible: true });
  act(() => {
    Object.defineProperty(document.documentElement, 'clientWidth', { configurable: true, value: 844 });
    dispatchEvent(new Event('resize'));
  });
  // The layout may follow a few frames later.
  frame.x = 50;
  act(() => vi.advanceTimersByTime(5 * FRAME_MS));
  expect(result.current?.x).toBe(50);
});

it('useAnchoredPosition waits for an anchor that is not there yet', () => {
  const anchorRef = { current: null };
  function Waiting() {
    return <>{String(useAnchoredPosition({ visible: true, anchorRef }))}</>;
  }
  const { container } = render(
    <StrictMode>
      <Waiting />
    </StrictMode>,
  );
  expect(container.textContent).toBe('null');
});

it('placeBeside slides a box over its anchor where neither side has the room, if it may', () => {
  const input = {
    anchor: { x: 0, y: 150, width: 200, height: 80 },
    size: { width: 200, height: 200 },
    bounds: { x: 0, y: 0, width: 800, height: 390 },
    placement: 'bottom',
    gap: 4,
  } as const;
  expect([placeBeside(input).top, placeBeside({ ...input, mayCoverAnchor: true }).top]).toEqual([234, 182]);
});
