import { expect, it } from 'vitest';
import type { WatchStreakData } from '../streaks';
import type { WeeklyRewardsData } from '../weekly';
import { streakButtonOf } from './streak-button';
import { milestoneProgressOf } from './streak-subtitles';
import { levelProgressOf } from './weekly-menu';

it.each([
  [3, 5, 0, { remaining: 2, bonus: 350, isReached: false }],
  [5, 5, 500, { bonus: 500, isReached: true }],
  [1, 0, 0, { remaining: 2, isReached: false }],
  [6, 5, 0, { remaining: 0, isReached: false }],
])('milestoneProgressOf count %d, threshold %d, bonus %d', (count, threshold, bonus, expected) => {
  expect(milestoneProgressOf(count, threshold, bonus)).toMatchObject(expected);
});

it.each([
  [{ isSuspended: true, missedBroadcastIDs: ['b'] }, true, 60, null],
  [{ isSuspended: true, missedBroadcastIDs: ['b'] }, false, 60, 'save'],
  [{ isSuspended: true, missedBroadcastIDs: ['b'] }, false, null, 'save'],
  [{ isSuspended: true, missedBroadcastIDs: ['b'] }, false, 0, 'learnMore'],
  [{ isSuspended: true, missedBroadcastIDs: [] }, false, 60, 'learnMore'],
  [{ milestone: { shareStatus: 'SHARED' } }, true, null, 'shared'],
  [{ milestone: { shareStatus: 'DO_NOT_SHARE' } }, true, null, null],
])('streakButtonOf %j, live: %s, seconds left to save it: %s', (streak, isLive, secondsToSave, expected) => {
  expect(streakButtonOf(streak as WatchStreakData, isLive, secondsToSave)).toBe(expected);
});

it.each([
  [{ currentTierIndex: 0, visitCount: 0 }, [5, null, null]],
  [{ currentTierIndex: 1, visitCount: 0 }, [100, 0, null]],
  [{ currentTierIndex: 1, visitCount: 1, hasEarnedThisWeek: true }, [100, 100, null]],
  [{ currentTierIndex: 2, visitCount: 1 }, [100, 100, 25]],
])('levelProgressOf fills the bars for %o', (fields, percents) => {
  const weekly = { daysRequired: 4, ...fields } as WeeklyRewardsData;
  expect([1, 2, 3].map((level) => levelProgressOf(level, weekly).percent)).toEqual(percents);
});
