import { act, renderHook, waitFor } from '@testing-library/react';
import { type ReactNode, useMemo } from 'react';
import { expect, it } from 'vitest';
import { useCheckoutHandlers } from '#app/commerce/subscriptions/checkout';
import { useShareChestResults } from '#app/emotes/chests';
import { noop } from '#app/platform';
import { useSendCheer } from '#app/screens/theatre/chat/composer';
import { useGifSend } from '#app/screens/theatre/chat/gifs/send';
import { setStorageValue } from '#app/storage';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { createTestGraphQLClient, createTestPlatform, TestProviders } from '#test/kit';
import { useClaimableBonus } from './channel-points/claimable-bonus';
import { useEmoteUnlock } from './channel-points/emote-unlock';
import { useCommunityGoals } from './channel-points/goals/use-community-goals';
import type { CommunityGoal, RewardOption } from './channel-points/model';
import { useInputReward } from './channel-points/redemption';
import { useShareMilestone } from './channel-points/streaks';
import { useClaimReward } from './drops/controller/use-claim-reward';
import { usePollVote, type VotablePoll } from './highlights/poll/vote/use-poll-vote';
import { raidsLeft, useRaidCreatorActions, useRaidParticipation } from './highlights/raid/actions';
import { useCheckout } from './predictions/checkout/use-checkout';
import { useQueueActions } from './request-to-join/sheet/use-queue-actions';

const CHANNEL = {
  id: '9',
  login: 'orla',
  displayName: 'Orla',
  isLive: true,
  viewer: { isLoggedIn: true, id: '1', login: 'me' },
  requireLogin: noop,
} as Channel;

/** A hook that spends, and what the viewer does with it. The last step sends the operation. */
function spender<Hook>(operation: string, useHook: () => Hook, ...steps: ((hook: Hook) => unknown)[]) {
  return {
    operation,
    /** Mounts a view, and spends there. Returns how to unmount it. */
    async spendIn(wrapper: (props: { children: ReactNode }) => ReactNode) {
      const view = renderHook(useHook, { wrapper });
      for (const step of steps) await act(async () => void step(view.result.current));
      return view.unmount;
    },
  };
}

const REWARD = { id: 'r', kind: 'custom', title: 'Ask', cost: 10, pricingType: 'POINTS' } as RewardOption;
const UNLOCK = { ...REWARD, kind: 'automatic', automaticType: 'CHOSEN_SUB_EMOTE_UNLOCK' } as RewardOption;
const GOAL = { id: 'g', status: 'STARTED', smallContribution: 10 } as CommunityGoal;
const POLL = {
  pollID: 'p',
  channelID: '9',
  cpVoteCost: 10,
  status: 'ACTIVE',
  totalVotes: 0,
  choices: [{ id: 'a', title: 'A', totalVotes: 0 }],
} as unknown as VotablePoll;
const GIF = { id: 'cat', originalUrl: 'https://gif.test/cat' } as never;
const raid = { raidID: 'raid', sourceChannelID: '9', targetChannelID: '10' } as never;

const cheer = spender(
  'ChatInput_SendCheer',
  () => useSendCheer({ channelID: '9' }),
  ({ sendCheer }) => sendCheer({ content: 'Cheer100', zibs: 100, cheermote: 'Cheer' }),
);
const reward = spender(
  'RedeemCustomReward',
  () => useInputReward({ selected: REWARD, liveReward: REWARD, zibsBalance: null, viewId: '' }),
  ({ submitInputReward }) => submitInputReward('why?'),
);
const emoteUnlock = spender(
  'UnlockChosenSubscriberEmote',
  () => useEmoteUnlock({ viewId: '', rewards: [UNLOCK], onUnseenError: noop }),
  ({ open }) => open(UNLOCK, `selection${Math.random()}`),
  ({ pick }) => pick({ id: 'e', emoteID: 'e', token: 'e' }),
  ({ confirm }) => confirm(),
);
const goal = spender(
  'ContributeCommunityGoal',
  () => useCommunityGoals('', 100),
  ({ selectGoal }) => selectGoal(GOAL),
  ({ contribute }) => contribute(GOAL, 10, false),
);
const prediction = spender(
  'MakePrediction',
  () =>
    useCheckout({
      viewId: 'view',
      visible: true,
      isModerator: false,
      payload: { predictionID: 'p', outcomes: [] } as never,
      onClose: noop,
      onLearnMore: noop,
    }),
  ({ place }) => place({ outcomeID: 'yes', amount: 10 }),
);
const pollVote = spender(
  'ChannelPollContext_VoteInPoll',
  () => usePollVote(POLL),
  ({ select }) => select('a'),
  ({ confirm }) => confirm(true),
);

it.each([cheer, reward, emoteUnlock, goal, prediction, pollVote])(
  '$operation: a retry from another view, after a lost response, has the same transaction id',
  async ({ operation, spendIn }) => {
    const ids: string[] = [];
    const { client } = createTestGraphQLClient({
      [operation]({ input }: { input: { id?: string; transactionID?: string; voteID?: string } }) {
        ids.push(input.transactionID ?? input.voteID ?? input.id ?? '');
        throw new Error('The response was lost');
      },
    });
    const unmount = await spendIn(inChannel(client));
    await waitFor(() => expect(ids).toHaveLength(1));
    unmount();
    await spendIn(inChannel(client));
    await waitFor(() => expect(ids).toHaveLength(2));
    expect(ids).toEqual([expect.stringMatching(/./), ids[0]]);
  },
);

const CLAIM = [{ rewardGroupID: 'd', dropInstanceID: 'd-1' }];

it.each([
  cheer,
  reward,
  emoteUnlock,
  goal,
  prediction,
  pollVote,
  spender(
    'ClaimCommunityPoints',
    () =>
      useClaimableBonus({
        channelLogin: 'orla',
        hasChannel: true,
        currentUserID: '1',
        channelId: '9',
        availableClaimID: 'c',
      }),
    ({ claimBonus }) => claimBonus(),
  ),
  spender(
    'SpendAurixSubscriptionCreditMutation',
    () =>
      useCheckoutHandlers({ session: { channelId: '9' }, currentUserID: '1', subscriptions: [] } as never),
    ({ handleAurixSubscribe }) => handleAurixSubscribe(),
  ),
  spender(
    'ShareChestOpenResults',
    () => useShareChestResults(),
    ({ shareChestResults }) => shareChestResults('9', 'token'),
  ),
  spender(
    'ShareMilestone',
    () => useShareMilestone({ channelID: '9', milestoneID: 'm', threshold: 5 }),
    ({ submitShare }) => submitShare(''),
  ),
  spender(
    'DropsTrayClaimDropRewards',
    () => useClaimReward([], noop),
    (claimReward) => claimReward(CLAIM),
  ),
  spender(
    'LeaveRaid',
    () => useRaidParticipation(raid),
    // The first press is stored at once, and would make the second one join.
    () => setStorageValue(raidsLeft, {}),
    ({ toggle }) => toggle(),
  ),
  spender(
    'GoRaid',
    () => useRaidCreatorActions(raid, 0),
    ({ go }) => go(),
  ),
  spender(
    'AddViewerToRTJQueue',
    () => useQueueActions({ queueID: 'q', channelID: '9', viewerID: '1' } as never, noop),
    ({ request }) => request(false),
  ),
  spender(
    'SendGifMessage',
    () => {
      const funnel = useMemo(() => ({ trackClickthrough: noop, trackSendAttempt: noop }) as never, []);
      return useGifSend({ channelID: '9', funnel, onGifSent: noop, onGifSendSucceeded: noop }, '');
    },
    ({ acceptUgcDisclosure }) => acceptUgcDisclosure(),
    ({ send }) => send(GIF),
  ),
])('$operation: another view sends nothing while a request runs', async ({ operation, spendIn }) => {
  const { client, asked } = createTestGraphQLClient();
  const unmount = await spendIn(inChannel(client));
  const sent = () => asked.filter(({ operationName }) => operationName === operation);
  await waitFor(() => expect(sent()).toHaveLength(1));
  unmount();
  await spendIn(inChannel(client));
  expect(sent()).toHaveLength(1);
});

it('useCommunityGoals counts a contribution once whose response was lost', async () => {
  let given = 0;
  const { client } = createTestGraphQLClient({
    UserPointsContribution() {
      const goalContributions = [{ goal: { id: GOAL.id }, userPointsContributedThisStream: given }];
      return {
        user: { id: '9', channel: { id: '9', self: { id: '9', communityPoints: { goalContributions } } } },
      };
    },
    ContributeCommunityGoal() {
      if (given > 0)
        return { contributeCommunityPointsCommunityGoal: { error: { code: 'DUPLICATE_TRANSACTION' } } };
      given = 10;
      throw new Error('The response was lost');
    },
  });
  const { result } = renderHook(() => useCommunityGoals('', 100), { wrapper: inChannel(client) });
  for (const isDone of [false, true]) {
    act(() => result.current.selectGoal(GOAL));
    await act(async () => expect(await result.current.contribute(GOAL, 10, false)).toBe(isDone));
    await waitFor(() => expect(result.current.tallyOf(GOAL)).toBe(10));
  }
});

function inChannel(client: ReturnType<typeof createTestGraphQLClient>['client']) {
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: '1' } });
  return ({ children }: { children: ReactNode }) => (
    <TestProviders graphql={client} platform={platform}>
      <ChannelProvider value={CHANNEL}>{children}</ChannelProvider>
    </TestProviders>
  );
}
