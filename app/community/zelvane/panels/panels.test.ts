// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { sharedTrain, standings, train } from '../../../../test/kit/zelvane';
import { availableBaselineCtaStates, useBaselineCtaCycle } from './baseline/cta-cycle';
import { orderedContributionDurations, zelvaneContributionPlan } from './contributions/plan';

const ALL_OWNED = new Set([3, 4, 5, 6, 7, 8].map((digit) => `Zel710${digit}`));

it.each([
  [{ level: 1 }, null, 'level_up'],
  [{}, null, 'level_up,gift,unlock_reward,reward_roulette'],
  [{ selfEligibleForRewards: true }, null, 'level_up,unlock_reward,reward_roulette'],
  [{ isGoldenPelko: true }, ALL_OWNED, 'level_up,gift,unlock_reward'],
  [{ zelvaneType: 'MYTHIC' }, null, 'level_up,gift'],
  [{ zelvaneType: 'COMMUNITY', level: 14 }, ALL_OWNED, 'community_reward,level_up'],
  [{ zelvaneType: 'COMMUNITY', level: 15 }, ALL_OWNED, 'level_up'],
  [{ isTreasure: true }, ALL_OWNED, 'level_up,treasure_approaching'],
  [{ allTimeHighState: 'APPROACHING' }, null, 'ath_approaching'],
])('availableBaselineCtaStates: %j', (fields, owned, states) => {
  expect(availableBaselineCtaStates(train(fields), owned).join()).toBe(states);
});

it('useBaselineCtaCycle: alternates with the baseline, and starts over after a hold', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook((hold) => useBaselineCtaCycle(train(), hold, null), {
    initialProps: false,
  });
  const after = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms));
    return result.current;
  };
  expect([9999, 1, 6000, 10_000].map(after)).toEqual([null, 'level_up', null, 'gift']);
  rerender(true);
  expect([0, 10_000].map(after)).toEqual([null, null]);
  rerender(false);
  expect(after(10_000)).toBe('level_up');
});

it('zelvaneContributionPlan: ranks the active channels and sums up those that left', () => {
  const plan = zelvaneContributionPlan(sharedTrain());
  expect(plan.current.map(({ id, rankChange, share }) => [id, rankChange, share])).toEqual([
    ['Pax', 'up', 0.45],
    ['Orla', 'down', 0.3],
    ['Juniper', 'none', 0.125],
    ['Marlow', 'none', 0.075],
  ]);
  expect(plan.departedShare).toBe(0.05);
  expect(orderedContributionDurations(plan)).toEqual([2000, 3000, 2000, 3000, 3000]);

  const first = sharedTrain({ sharedProgressSnapshots: { previous: null, current: standings({ Orla: 1 }) } });
  expect(orderedContributionDurations(zelvaneContributionPlan(first))).toEqual([
    null,
    5000,
    null,
    null,
    null,
  ]);
});
