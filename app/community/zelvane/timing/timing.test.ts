// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { Activity, createElement, type ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { train } from '../../../../test/kit/zelvane';
import {
  selectZelvanePanel,
  useZelvaneCelebration,
  useZelvaneLevelUp,
  useZelvanePhase,
  useZelvaneStarting,
} from '.';

beforeEach(() => void vi.useFakeTimers());

const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const treasure = { treasure: { reached: true, discountLevelThreshold: 3, discountPercentage: 25 } };

it.each([
  [{ zelvaneStatus: 'approaching', postEndPhase: 'ending' }, null, 'approaching'],
  [{ postEndPhase: 'contributions', sharedLeavingUserID: '1' }, 'merging', 'contributions'],
  [{ sharedLeavingUserID: '1' }, 'merging', 'leaving'],
  [{}, 'treasure', 'treasure'],
  [{}, 'ath', 'level_up'],
] as const)('selectZelvanePanel during a level-up: %j with %s shows %s', (fields, transient, panel) => {
  expect(selectZelvanePanel(train(fields), transient, true, true)).toBe(panel);
});

it('useZelvaneCelebration: queues milestones, holds the record back for the level-up, and plays each once', () => {
  const before = train({ isTreasure: true });
  const after = train({ isTreasure: true, allTimeHighState: 'REACHED' }, treasure);
  const { result, rerender } = renderHook(
    ({ payload, ...signals }) => useZelvaneCelebration(payload, signals),
    {
      initialProps: { payload: before, levelUpActive: false },
    },
  );
  rerender({ payload: after, levelUpActive: true });
  expect(result.current).toBe('treasure');
  wait(17_050);
  expect(result.current).toBeNull();
  rerender({ payload: after, levelUpActive: false });
  wait(8504);
  expect(result.current).toBe('ath');
  wait(1);
  rerender({ payload: before, levelUpActive: false });
  rerender({ payload: after, levelUpActive: false });
  expect(result.current).toBeNull();
});

it('useZelvaneCelebration: is silent on arrival and on late expanded data, and plays a merge once across mounts', () => {
  const arrival = train({ isTreasure: true, allTimeHighState: 'REACHED', expanded: undefined });
  const card = renderHook(useZelvaneCelebration, { initialProps: arrival });
  card.rerender(train({ isTreasure: true, allTimeHighState: 'REACHED' }, treasure));
  expect(card.result.current).toBeNull();

  const merged = train({ mergeJoiningChannels: [] });
  card.rerender(merged);
  expect(card.result.current).toBe('merging');
  card.unmount();
  expect(renderHook(useZelvaneCelebration, { initialProps: merged }).result.current).toBeNull();
  expect(vi.getTimerCount()).toBe(0);
});

it('a card that was hidden celebrates for the time that is left, and nothing that is over', () => {
  let mode: 'visible' | 'hidden' = 'visible';
  const before = train({ isTreasure: true });
  const after = train({ isTreasure: true, allTimeHighState: 'REACHED', level: 9 }, treasure);
  const { result, rerender } = renderHook(
    (payload) => {
      const { active } = useZelvaneLevelUp(payload.level, 'a');
      const celebration = useZelvaneCelebration(payload, { levelUpActive: active });
      return [useZelvaneStarting('started', 'a', 13_000), active, celebration];
    },
    {
      initialProps: before,
      wrapper: ({ children }: { children: ReactNode }) => createElement(Activity, { mode, children }),
    },
  );
  rerender(after);
  expect(result.current).toEqual([true, true, 'treasure']);
  const show = (next: typeof mode) => {
    mode = next;
    rerender(after);
  };
  show('hidden');
  wait(15_000);
  show('visible');
  expect(result.current).toEqual([false, true, 'treasure']);
  show('hidden');
  wait(15_000);
  show('visible');
  expect(result.current).toEqual([false, false, null]);
});

it.each([
  [10_000, 'treasure'],
  [17_050, null],
])('useZelvaneCelebration: a card that learns of a treasure %i ms late shows %s', (lateMs, panel) => {
  const { result, rerender } = renderHook(useZelvaneCelebration, {
    initialProps: train({ isTreasure: true }),
  });
  rerender(train({ isTreasure: true, milestonesSeenAt: { treasure: Date.now() - lateMs } }, treasure));
  expect(result.current).toBe(panel);
  wait(7050);
  expect(result.current).toBeNull();
});

it('useZelvaneLevelUp: a second rise keeps the end, later community levels last longer, a new train stops it', () => {
  const { result, rerender } = renderHook(({ level, id }) => useZelvaneLevelUp(level, id, level >= 3), {
    initialProps: { level: 2, id: 'a' },
  });
  expect(result.current.active).toBe(false);
  rerender({ level: 3, id: 'a' });
  wait(5000);
  rerender({ level: 5, id: 'a' });
  expect(result.current).toMatchObject({ active: true, completedLevel: 3 });
  wait(12_050);
  expect(result.current.active).toBe(false);
  rerender({ level: 6, id: 'a' });
  wait(23_049);
  expect(result.current.active).toBe(true);
  rerender({ level: 7, id: 'b' });
  expect(result.current.active).toBe(false);
});

it.each([
  [10_000, true],
  [17_050, false],
])(
  'useZelvaneLevelUp: a card that learns of a rise %i ms late celebrates for the rest: %s',
  (lateMs, active) => {
    const { result, rerender } = renderHook(
      (level) => useZelvaneLevelUp(level, 'a', false, false, Date.now() - lateMs),
      { initialProps: 1 },
    );
    rerender(2);
    expect(result.current.active).toBe(active);
    wait(7050);
    expect(result.current.active).toBe(false);
  },
);

it('useZelvaneLevelUp: a rise in the render that ends a celebration gets its own end', () => {
  const { result, rerender } = renderHook((level) => useZelvaneLevelUp(level, 'a'), { initialProps: 1 });
  rerender(2);
  act(() => {
    vi.advanceTimersByTime(17_050);
    rerender(3);
  });
  expect(result.current).toMatchObject({ active: true, completedLevel: 2 });
  wait(17_050);
  expect(result.current.active).toBe(false);
});

it.each([
  [true, 3],
  [false, 4],
])('useZelvanePhase: skips empty phases, and with holdLast %s ends at %i', (holdLast, end) => {
  const { result } = renderHook(() => useZelvanePhase({ durations: [null, 2000, null, 3000], holdLast }));
  expect(result.current).toBe(1);
  wait(2000);
  expect(result.current).toBe(3);
  wait(3000);
  expect(result.current).toBe(end);
});
