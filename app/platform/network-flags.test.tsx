import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestPlatform } from '#test/kit';
import { type PlatformFlags, PlatformProvider, useLateBoundFlag } from '.';

const readArm = (flags: PlatformFlags) => flags.getString('arm', 'control');

it.each([
  [1000, 'treatment'],
  [2501, 'control'],
])('useLateBoundFlag with a configuration that arrives after %i ms reads %s', (delayMs, arm) => {
  vi.useFakeTimers();
  const flags = { arm: 'control' };
  const { platform } = createTestPlatform({ flags });
  const { result } = renderHook(() => useLateBoundFlag(readArm, 'off'), {
    wrapper: ({ children }) => <PlatformProvider services={platform}>{children}</PlatformProvider>,
  });
  act(() => void vi.advanceTimersByTime(delayMs));
  flags.arm = 'treatment';
  act(() => void vi.advanceTimersByTime(10_000));
  expect(result.current).toBe(arm);
});
