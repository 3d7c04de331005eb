/*
 * Tests the channel points provider, reward summaries, icon and tracking against the simulated
 * page that `setUpPage` provides. The provider tests render a hook that reads the context for the
 * channel `orla`, wait for it to load, then push a change through the service and wait for the
 * context to show it. The icon test supplies a context value directly, and the tracking test
 * replaces the tracker with a spy.
 */
import { render, renderHook, waitFor } from '@testing-library/react';
import { use } from 'react';
import { expect, it, vi } from 'vitest';
import { channelPointsSettings, communityGoals, communityPointsBalance } from '#app/pubsub/topics';
import { pageTracking } from '#web/platform';
import { PageProviders, setUpPage } from '../../platform/testing';
import {
  ChannelPointsContext,
  ChannelPointsProvider,
  CommunityPointsIcon,
  type Reward,
  summarizeReward,
} from '.';
import { NO_CHANNEL_POINTS } from './core/context';
import { trackSelectReward, trackSpendPoints } from './tracking';

const { service, idOf } = setUpPage();

function renderOrla() {
  const { result } = renderHook(() => use(ChannelPointsContext.Context), {
    wrapper: ({ children }) => (
      <PageProviders>
        <ChannelPointsProvider channelLogin="orla">{children}</ChannelPointsProvider>
      </PageProviders>
    ),
  });
  // Returns the result holder, not `current`, because each re-render replaces `current` and the
  // tests need to see later values.
  return result;
}

async function loadOrla() {
  const result = renderOrla();
  await waitFor(() => expect(result.current.isLoaded).toBe(true));
  return result;
}

// Covers the pricing branches: a points reward costs 100, one priced in Zibs takes its Zibs cost
// of 75, and a goal shows its small contribution.
it('summarizeReward prices each kind of reward in its own currency', async () => {
  const { rewardMap, communityGoals: goals } = (await loadOrla()).current;
  const summary = (id: string) => summarizeReward(rewardMap, id);
  expect(summary(`${idOf('orla')}:SEND_HIGHLIGHTED_MESSAGE`)).toMatchObject({
    cost: 100,
    isHighlighted: true,
  });
  expect(summary(`${idOf('orla')}:CELEBRATION`)).toMatchObject({ cost: 75, pricingType: 'ZIBS' });
  expect(summary('example-reward')).toMatchObject({ cost: 500, name: 'Pick the next song' });
  const [goal] = goals;
  expect(summary(goal?.id ?? '')).toMatchObject({ cost: goal?.smallContribution, name: goal?.title });
  // Every plain object inherits `constructor`, so this fails if the lookup stops checking for own
  // keys.
  expect(summary('constructor')).toBeUndefined();
});

it("ChannelPointsProvider follows its own channel's balance and reward changes", async () => {
  const result = await loadOrla();
  // The balance topic belongs to the viewer and the settings topic to the channel, so the two
  // subscriptions are separate.
  const topics = [communityPointsBalance(idOf('me')), channelPointsSettings(idOf('orla'))];
  // A message published before the provider listens could be missed, so the test waits for both
  // topics to have a listener.
  await expect
    .poll(() => topics.every((topic) => service().context.listenersSince(topic).length > 0))
    .toBe(true);
  service().control('points', { channel: 'orla', balance: 77 });
  // This names another channel, so `withPushedBalance` has to return the cached answer untouched
  // and leave 77 in place.
  service().control('points', { channel: 'marlow', balance: 5 });
  await waitFor(() => expect(result.current.balance).toBe(77));
  // The new cost makes the reward's record differ from the one first loaded, which puts its id in
  // `changedRewardIDs`.
  service().control('automatic-reward', { channel: 'orla', type: 'SEND_HIGHLIGHTED_MESSAGE', cost: 120 });
  await waitFor(() =>
    expect([...result.current.changedRewardIDs]).toEqual([`${idOf('orla')}:SEND_HIGHLIGHTED_MESSAGE`]),
  );
});

it("ChannelPointsProvider follows a goal's contributions", async () => {
  const result = await loadOrla();
  const topic = communityGoals(idOf('orla'));
  await waitFor(() => expect(service().context.listenersSince(topic)).not.toEqual([]));
  // Uses the id of a goal that is loaded, because a contribution to an unknown goal is ignored.
  const community_goal = { id: result.current.communityGoals[0]?.id, points_contributed: 4321 };
  service().context.publish(topic, { type: 'community-goal-contribution', data: { community_goal } });
  await waitFor(() => expect(result.current.communityGoals[0]?.pointsContributed).toBe(4321));
});

it('ChannelPointsProvider tells a failed query from a pending one', async () => {
  // Has to come before rendering, since the query starts when the provider mounts.
  service().control('next-answer', { operation: 'PortalChannelPoints', error: 'refused' });
  const result = renderOrla();
  await waitFor(() => expect(result.current).toMatchObject({ isLoaded: false, hasLoadFailed: true }));
});

// At medium, 20 pixels, the image offers all three renditions. At xlarge, 50 pixels, it uses the
// 2x file alone, so the attribute is null. The Zibs glyph renders no `img`, so both values are
// undefined.
it.each([
  [{ iconSize: 'medium' }, 'a', 'a 1x, b 2x, c 4x'],
  [{ iconSize: 'xlarge' }, 'b', null],
  [{ iconType: 'zibs' }, undefined, undefined],
] as const)('CommunityPointsIcon with %j has the src %s and the srcset %s', (props, src, srcSet) => {
  // With `isLoaded` true the icon takes `pointIcon` from the context and skips its own query.
  const value = { ...NO_CHANNEL_POINTS, isLoaded: true, pointIcon: { url: 'a', url2x: 'b', url4x: 'c' } };
  const image = render(
    <ChannelPointsContext.Context value={value}>
      <CommunityPointsIcon channelLogin="orla" {...props} />
    </ChannelPointsContext.Context>,
    { wrapper: PageProviders },
  ).container.querySelector('img');
  expect([image?.getAttribute('src'), image?.getAttribute('srcset')]).toEqual([src, srcSet]);
});

it('trackSelectReward sends a paused reward as unavailable, and trackSpendPoints a spending of 0 as 0', () => {
  const track = vi.spyOn(pageTracking, '__track_SSRMigrationFixme').mockReturnValue();
  // The cast allows a partial reward, with just the fields this test needs.
  const reward = {
    __typename: 'CommunityPointsCustomReward',
    id: 'r',
    cost: 9,
    pricingType: 'ZIBS',
    isInStock: true,
    isPaused: true,
  } as Reward;
  const view = { channelID: '1', channelLogin: 'orla', viewTrackingID: 'v', transactionID: 't', reward };
  // The reward is in stock and the viewer eligible, so the pause alone accounts for `is_available`
  // being false. The infinite balance is expected to be sent as null.
  trackSelectReward({
    ...view,
    isModerator: false,
    isUserEligible: true,
    userBalance: Infinity,
    contentUpdateEnabled: false,
  });
  // Zero is treated differently by field: `points_spent` stays 0, while a `rewardTypeDetail` of 0
  // becomes null.
  trackSpendPoints({ ...view, isMaxContribution: false, pointsSpent: 0, rewardTypeDetail: 0 });
  expect(track.mock.calls.map(([, properties]) => properties)).toMatchObject([
    { is_available: false, user_points_balance: null, reward_cost: 9, reward_type: 'custom_power_ups' },
    { points_spent: 0, reward_type_detail: null },
  ]);
});
