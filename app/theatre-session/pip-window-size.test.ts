import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { type Size, usePipWindowSize } from './pip-window-size';

const screen = vi.hoisted(() => ({ window: { width: 0, height: 0 } }));
vi.mock('react-native', () => ({ useWindowDimensions: () => screen.window }));

const size = (width: number, height: number): Size => ({ width, height });
const PHONE = size(411, 891);
const WIDE = size(300, 169);
const TALL = size(169, 300);
const SYSTEM = size(302, 170);

type Step = [window: Size, frame: Size | null];

it.each<[string, Step[], Size]>([
  ['the window without a frame', [], PHONE],
  ['the frame until the window shrinks', [[PHONE, WIDE]], WIDE],
  [
    'the window once it has shrunk',
    [
      [PHONE, WIDE],
      [SYSTEM, WIDE],
    ],
    SYSTEM,
  ],
  [
    'a new frame of another orientation',
    [
      [PHONE, WIDE],
      [SYSTEM, WIDE],
      [SYSTEM, TALL],
    ],
    TALL,
  ],
  ['the window inside a larger frame', [[PHONE, size(500, 900)]], PHONE],
  [
    'the frame again after it was withdrawn',
    [
      [PHONE, WIDE],
      [SYSTEM, null],
      [SYSTEM, WIDE],
    ],
    WIDE,
  ],
])('usePipWindowSize gives %s', (_name, steps, expected) => {
  screen.window = PHONE;
  const { result, rerender } = renderHook(usePipWindowSize, { initialProps: null as Size | null });
  for (const [window, frame] of steps) {
    screen.window = window;
    rerender(frame);
  }
  expect(result.current).toEqual(expected);
});
