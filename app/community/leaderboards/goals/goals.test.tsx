import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useCreatorGoalBanner } from './creator-goals';
import { giftBadgeProgressFromQuery } from './gift-badge';
import { velparGoalFromQuery } from './velpar';

it('useCreatorGoalBanner picks the nearest paid goal, follows pushes and keeps a finished goal out', async () => {
  const goal = (
    id: string,
    contributionType: string,
    currentContributions: number,
    targetContributions: number,
  ) => ({
    node: {
      __typename: 'Goal',
      id,
      state: 'ACTIVE',
      description: '',
      contributionType,
      currentContributions,
      targetContributions,
    },
  });
  const edges = [
    goal('fans', 'FOLLOWERS', 9, 10),
    goal('small', 'SUBS', 10, 20),
    goal('large', 'NEW_ZIBS', 30, 60),
    goal('met', 'SUBS', 5, 5),
  ];
  const { result } = renderHookWithProviders(() => useCreatorGoalBanner('1', true), {
    graphql: {
      GetActiveGoals: {
        user: { __typename: 'User', id: '1', channel: { __typename: 'Channel', id: '1', goals: { edges } } },
      },
    },
  });
  await waitFor(() => expect(result.current.goal?.goalID).toBe('large'));
  const progress = (goalID: string) =>
    result.current.onGoalProgress({
      goalID,
      eventType: 'goal_updated',
      contributionType: 'SUBS',
      description: '',
      currentContributions: 16,
      targetContributions: 20,
      achieved: false,
    });
  act(() => progress('small'));
  expect(result.current.goal?.goalID).toBe('small');
  act(() => {
    result.current.onGoalFinished('small');
    progress('small');
    progress('new');
  });
  expect(result.current.allGoals.map(({ goalID }) => goalID)).toEqual(['fans', 'large', 'met', 'new']);
});

it.each([
  [{ widgetSetting: 'LEVEL_1' }, { pointsThreshold: 100, currentPoints: 0, currentMonth: null }],
  [
    { widgetSetting: 'LEVEL_2', subPoints: [null, { count: 300, month: 5 }] },
    { pointsThreshold: 250, currentMonth: 5, progressFraction: 1 },
  ],
  [{ widgetSetting: 'OFF' }, null],
  [{ widgetSetting: 'LEVEL_1', canShowWidget: false }, null],
])('velparGoalFromQuery: %j', (changes, expected) => {
  const velparProgram = { l1Threshold: 0, l2Threshold: 250, canShowWidget: true, ...changes };
  expect(velparGoalFromQuery({ velparStatus: { velparProgram } } as never)).toEqual(
    expected && expect.objectContaining(expected),
  );
});

const WINDOW_MS = 45 * 86_400_000;
it.each([
  [
    12,
    '10',
    WINDOW_MS,
    { nextBadgeThreshold: 25, giftsRemaining: 13, progressFraction: 0.48, currentBadgeVersion: 10 },
  ],
  [5, '0', 0, { nextBadgeThreshold: 10, currentBadgeVersion: null }],
  [12, '10', WINDOW_MS + 1, null],
  [50, '50', 0, null],
])(
  'giftBadgeProgressFromQuery: %i gifts, badge %s, lapsed for %i ms',
  (giftCount, version, now, expected) => {
    const self = {
      gifterBadgeStatus: { version, accessEnd: new Date(0).toISOString() },
      subscriptionGiftRewardProgress: {
        giftCount,
        milestones: [50, 5, 25, 10].map((threshold) => ({ threshold })),
      },
    };
    expect(giftBadgeProgressFromQuery({ user: { self } } as never, now)).toEqual(
      expected && expect.objectContaining(expected),
    );
  },
);
