import { expect, it } from 'vitest';
import type { CommunityGoal } from '../model';
import { communityGoalTimeLeft, contributionMathOf, goalPercentOf, goalPhaseOf } from './rules';

const goal = (fields: Partial<CommunityGoal>) =>
  ({
    status: 'STARTED',
    amountNeeded: 1000,
    pointsContributed: 0,
    smallContribution: 100,
    perStreamUserMaximumContribution: 0,
    ...fields,
  }) as CommunityGoal;

it.each([
  [0.5, { unit: 'minute', count: 1 }],
  [-5, { unit: 'minute', count: 0 }],
  [60, { unit: 'hour', count: 1 }],
  [23 * 60 + 1, { unit: 'day', count: 1 }],
  [47 * 60, { unit: 'day', count: 2 }],
])('communityGoalTimeLeft rounds %d minutes up', (minutes, expected) => {
  expect(communityGoalTimeLeft(new Date(minutes * 60_000).toISOString(), 0)).toEqual(expected);
});

it('communityGoalTimeLeft gives nothing for a goal without an end', () => {
  expect(communityGoalTimeLeft(null, 0)).toBeNull();
});

it.each([
  ['the balance', {}, 40, { small: 100, max: 40, isAtLimit: false }],
  ['what is missing', { pointsContributed: 970 }, 500, { small: 30, max: 30, isAtLimit: false }],
  ['the allowance', { perStreamUserMaximumContribution: 250 }, 500, { small: 50, max: 50, isAtLimit: false }],
  [
    'a spent allowance',
    { perStreamUserMaximumContribution: 200 },
    500,
    { small: 100, max: 0, isAtLimit: true },
  ],
])('contributionMathOf is limited by %s', (_name, fields, balance, expected) => {
  expect(contributionMathOf(goal(fields), 200, balance)).toEqual(expected);
});

it.each([
  [{ amountNeeded: 0 }, 0, 'open'],
  [{ pointsContributed: 290 }, 29, 'open'],
  [{ pointsContributed: 1500 }, 150, 'complete'],
  [{ pointsContributed: 999, status: 'ENDED' }, 99, 'finished'],
])('goalPhaseOf: a goal with %o reads %d percent and is %s', (fields, percent, phase) => {
  expect([goalPercentOf(goal(fields)), goalPhaseOf(goal(fields))]).toEqual([percent, phase]);
});
