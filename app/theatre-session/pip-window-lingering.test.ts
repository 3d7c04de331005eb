import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { usePipWindowLingering } from './pip-window-lingering';

const FULL = { width: 411, height: 891 };
const SMALL = { width: 302, height: 170 };

const screen = vi.hoisted(() => ({ window: { width: 0, height: 0 } }));
vi.mock('react-native', () => ({ useWindowDimensions: () => screen.window }));

it('usePipWindowLingering holds from the end of picture-in-picture until the window grows', () => {
  const { result, rerender } = renderHook(
    (state) => usePipWindowLingering(state === 'entering', state === 'active'),
    {
      initialProps: 'inactive',
    },
  );
  for (const [state, window, lingers] of [
    ['entering', FULL, false],
    ['active', SMALL, false],
    ['inactive', SMALL, true],
    ['inactive', FULL, false],
    ['inactive', SMALL, false],
  ] as const) {
    screen.window = window;
    rerender(state);
    expect(result.current).toBe(lingers);
  }
});
