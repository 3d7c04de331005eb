/*
 * Checks how the app decides that the viewer sees the screen upright, from the window test and
 * size hook up to the choice between host and window. The rotation cases drive a controller
 * through a recording stub or an event emitter, so no phone is needed. Hooks that read a flag are
 * rendered inside the test platform's providers.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, TestProviders } from '#test/kit';
import {
  createHostEmitter,
  createScreenRotationAdapter,
  createScreenRotationController,
  createScreenRotationStub,
  HOST_EVENTS,
  isWindowedViewport,
  useIsPortrait,
  useOrientation,
  useScreenRotation,
} from '.';

// Both sizes are sorted into long and short sides first, so 844 × 390 matches the screen. A gap of
// 844 − 841 = 3 stays within the threshold of 4, while 844 − 800 = 44 exceeds it. 100 × 200 is
// under half on both sides, which counts as another unit.
it.each([
  [390, 844, false],
  [390, 800, true],
  [390, 841, false],
  [844, 390, false],
  [100, 200, false],
])('isWindowedViewport: %i × %i on a screen of 390 × 844 is a window: %s', (width, height, isWindowed) => {
  expect(isWindowedViewport({ width, height }, { width: 390, height: 844 })).toBe(isWindowed);
});

it('useOrientation returns the same object for the same size, and treats a square as portrait', () => {
  const { result, rerender } = renderHook(() => useOrientation({ width: 500, height: 500 }));
  const first = result.current;
  // The callback builds a new size object on each render, so identity holds only because the memo
  // depends on the two numbers.
  rerender();
  expect(result.current).toBe(first);
  expect(first).toEqual({ width: 500, height: 500, isLandscape: false, isPortrait: true });
});

const upright = { width: 390, height: 844 };
const flat = { width: 844, height: 390 };
const landscapeHost = () => createScreenRotationController(createScreenRotationStub('landscape'));
/**
 * Large enough to pass the half-size check (844 × 2 > 1200), yet 356 shorter than the screen, so
 * it counts as a window.
 */
const windowed = { window: upright, screen: { width: 1000, height: 1200 } };

it.each([
  ['what the phone says', { platformOS: 'android', screenRotationController: landscapeHost() }, false],
  [
    'the window where it is overridden',
    { platformOS: 'android', screenRotationController: landscapeHost(), platformOverrideActive: true },
    true,
  ],
  ['the window without a host', { platformOS: 'android', injectedDimensions: flat }, false],
  ['always true on iOS without a host', { platformOS: 'ios', injectedDimensions: flat }, true],
  ['what iOS says', { platformOS: 'ios', screenRotationController: landscapeHost() }, false],
  [
    'the shape of a window on iOS',
    { platformOS: 'ios', screenRotationController: landscapeHost(), windowGeometry: windowed },
    true,
  ],
])('useIsPortrait decides by %s', (_, options, isPortrait) => {
  // With the flag off, iOS would follow the viewport alone, and the iOS cases without a host and
  // with a landscape host would flip.
  const { platform } = createTestPlatform({ flags: { 'ios-orientation-portal': true } });
  // The upright default contradicts the landscape host, so the result shows which source won.
  const { result } = renderHook(() => useIsPortrait({ injectedDimensions: upright, ...options }), {
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  expect(result.current).toBe(isPortrait);
});

it('createScreenRotationController reads the lock again after its own operations, which send no event', async () => {
  const stub = createScreenRotationStub();
  const controller = createScreenRotationController(stub);
  const { result } = renderHook(() => useScreenRotation(controller));
  expect(result.current).toMatchObject({ orientation: 'portrait', isLocked: false, isStub: false });
  await act(() => result.current.lock('landscape'));
  expect(result.current).toMatchObject({ orientation: 'landscape', isLocked: true });
  await act(() => result.current.unlock());
  expect(result.current.isLocked).toBe(false);
  // `void` keeps the callback from returning a promise, so `act` stays synchronous.
  act(() => void controller.toggle());
  expect(result.current.orientation).toBe('portrait');
  expect(stub.calls).toEqual([
    { kind: 'lock', orientation: 'landscape' },
    { kind: 'unlock' },
    { kind: 'toggle' },
  ]);
});

it('createScreenRotationAdapter follows a host that sends rotations as events', () => {
  const events = createHostEmitter();
  const controller = createScreenRotationAdapter({ getOrientation: () => 'landscape' }, events);
  const seen: string[] = [];
  controller.subscribe((orientation) => seen.push(orientation));
  events.emit(HOST_EVENTS.orientationChanged, { orientation: 'landscape' });
  // The listener hears the event once, though the orientation equals what `getOrientation` already
  // gave.
  expect([controller.isStub, controller.getLandscapeCutoutSide(), seen]).toEqual([
    false,
    'none',
    ['landscape'],
  ]);
});
