import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformProvider } from '#app/platform';
import { createTestPlatform } from '#test/kit';
import type { ZelvanePayload } from '../../kernel';
import { ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';
import { useZelvaneCachedProgress } from './use-cached-progress';
import { useZelvaneImpressions } from './use-impressions';
import { useZelvaneSharedContributions } from './use-shared-contributions';

const TRAIN: ZelvanePayload = {
  zelvaneID: 'a',
  channelID: '1',
  zelvaneStatus: 'in_progress',
  level: 2,
  progression: 29,
  goal: 100,
  participantCount: 0,
};

it('useZelvaneCachedProgress holds the old level, full, until the status changes or the card rests', () => {
  const { result, rerender } = renderHook(
    ({ level, progression, goal, zelvaneStatus, isAtRest }) =>
      useZelvaneCachedProgress(level, progression, goal, zelvaneStatus, isAtRest),
    { initialProps: { ...TRAIN, isAtRest: false } },
  );
  const steps: [Partial<ZelvanePayload> & { isAtRest?: boolean }, number, number][] = [
    [{}, 2, 29],
    [{ progression: 140 }, 2, 100],
    [{ goal: 0 }, 2, 0],
    [{ level: 3 }, 2, 100],
    [{ level: 3, zelvaneStatus: 'level_up' }, 3, 29],
    [{ level: 4, zelvaneStatus: 'level_up' }, 4, 29],
    [{ level: 4 }, 4, 29],
    [{ level: 5 }, 4, 100],
    [{ level: 5, isAtRest: true }, 5, 29],
  ];
  for (const [change, level, progressPercent] of steps) {
    rerender({ ...TRAIN, isAtRest: false, ...change });
    expect(result.current).toEqual({ level, progressPercent });
  }
});

it('useZelvaneImpressions tracks each status and each level-up once', () => {
  const { platform, events } = createTestPlatform();
  const { rerender } = renderHook(useZelvaneImpressions, {
    initialProps: TRAIN,
    wrapper: ({ children }) => <PlatformProvider services={platform}>{children}</PlatformProvider>,
  });
  rerender({ ...TRAIN, level: 3 });
  rerender({ ...TRAIN, level: 3, zelvaneStatus: 'level_up' });
  rerender({ ...TRAIN, level: 3, zelvaneStatus: 'level_up' });
  rerender({ ...TRAIN, postEndPhase: 'ending' });
  rerender({ ...TRAIN, postEndPhase: 'rewards_distributing' });
  expect(events.map(({ properties }) => properties.zelvane_status ?? properties.zelvane_level)).toEqual([
    'in_progress',
    'level_up',
    'level_3_complete',
    'complete',
  ]);
});

it('useZelvaneSharedContributions shows after a level-up, until its dwell ends or the train changes', () => {
  vi.useFakeTimers();
  const idle = {
    isShared: true,
    hasContributions: true,
    levelUpEndsAtMs: null as number | null,
    trainID: 'a',
  };
  const { result, rerender } = renderHook(useZelvaneSharedContributions, { initialProps: idle });
  const showsAfterLevelUp = (change = {}, lateMs = 0) => {
    rerender({ ...idle, levelUpEndsAtMs: Date.now() - lateMs });
    expect(result.current).toBe(false);
    rerender({ ...idle, ...change });
    return result.current;
  };
  expect(showsAfterLevelUp()).toBe(true);
  expect(showsAfterLevelUp({ isShared: false })).toBe(false);
  expect(showsAfterLevelUp({ trainID: 'b' })).toBe(false);
  expect(showsAfterLevelUp({}, ZELVANE_CONTRIBUTIONS_DWELL_MS)).toBe(false);
  expect(showsAfterLevelUp()).toBe(true);
  act(() => void vi.advanceTimersByTime(ZELVANE_CONTRIBUTIONS_DWELL_MS));
  expect(result.current).toBe(false);
});
