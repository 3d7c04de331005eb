/*
 * Tests the goals behind the leaderboard strip: the choice of a creator goal, the points of a
 * Velpar goal and the progress to a gifter badge. The two pure conversions get plain objects,
 * while the hooks run against a fake GraphQL answer. The Velpar hook test also drives fake timers
 * and a push client, and changes the count that its answer returns, so a new number in the result
 * proves that a new read took place.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { rereadBought } from '#app/commerce/core';
import { SOON_MS } from '#app/platform';
import { mysteryGiftPurchase } from '#app/pubsub';
import {
  CHANNEL,
  createTestGraphQLClient,
  createTestPlatform,
  createTestPush,
  OTHER_VIEWER,
  renderHookWithProviders,
  VIEWER,
} from '#test/kit';
import { useCreatorGoalBanner } from './creator-goals';
import { giftBadgeProgressFromQuery } from './gift-badge';
import { useVelparGoal, velparGoalFromQuery } from './velpar';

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
  // The follower goal is the fullest, at 9 of 10, yet must not be chosen, and neither may the goal
  // already met at 5 of 5. The other two are both half full, at 10 of 20 and 30 of 60, and the
  // larger is expected.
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
  // The push lifts this goal from 10 to 16 of 20, so its 0.8 now beats the 0.5 of the large one.
  act(() => progress('small'));
  expect(result.current.goal?.goalID).toBe('small');
  // Once finished, a goal must stay out even if a late progress push names it, while a push for an
  // unknown id adds a goal to the list.
  act(() => {
    result.current.onGoalFinished('small');
    progress('small');
    progress('new');
  });
  expect(result.current.allGoals.map(({ goalID }) => goalID)).toEqual(['fans', 'large', 'met', 'new']);
});

// In the first row the threshold of 0 makes the level 1 default of 100 apply. In the second the
// null entry is passed over, and 300 of 250 points is capped at a fraction of 1.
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

it('useVelparGoal reads the points again after gifts to the community, and at once after what the viewer buys', async () => {
  vi.useFakeTimers();
  const push = createTestPush();
  let count = 64;
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } });
  const { client } = createTestGraphQLClient({
    VelparPublic: () => ({
      velparStatus: {
        velparProgram: {
          l1Threshold: 100,
          l2Threshold: 300,
          canShowWidget: true,
          widgetSetting: 'LEVEL_1',
          subPoints: [{ year: 2027, month: 1, count, updatedAt: null }],
        },
      },
    }),
  });
  const { result } = renderHookWithProviders(() => useVelparGoal(CHANNEL.id, true), {
    push: push.client,
    graphql: client,
    platform,
  });
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  async function give(gifterId: string) {
    // The count rises before the push goes out, so that a read which the push triggers already
    // finds the new points. It also makes each uuid different.
    count += 5;
    const gift = { type: 'mystery-gift-purchase', uuid: `gift ${count}`, count: 5, user_id: gifterId };
    await act(async () => push.send(mysteryGiftPurchase(CHANNEL.id), gift));
  }
  // The hook names the channel in its topic only once it has a goal, so the first answer must
  // arrive before a gift is pushed.
  await pass(100);
  await give(VIEWER.id);
  await pass(100);
  expect(result.current.velparGoal?.currentPoints).toBe(69);
  // Nothing is pushed for this point, so only the reread after a purchase can bring the total from
  // 69 to 70.
  count += 1;
  act(() => rereadBought(client));
  await pass(100);
  expect(result.current.velparGoal?.currentPoints).toBe(70);
  // A gift from someone else is read after the default delay, not at once, so the test waits for
  // longer before it expects 75.
  await give(OTHER_VIEWER.id);
  await pass(SOON_MS);
  expect(result.current.velparGoal?.currentPoints).toBe(75);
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
    // The badge ends at time 0, so the time passed in equals the milliseconds since it lapsed. The
    // milestones are out of order to show that the nearest one is found without relying on their
    // order.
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
