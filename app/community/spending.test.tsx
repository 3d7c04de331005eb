import { act, renderHook, waitFor } from '@testing-library/react';
import { type ReactNode, useMemo } from 'react';
import { expect, it, vi } from 'vitest';
import { useCheckoutHandlers } from '#app/commerce/subscriptions/checkout';
import { useShareChestResults } from '#app/emotes/chests';
import { accessibility, createManualAccessibility, noop, setViewerIdentity } from '#app/platform';
import { useWhisperCommand } from '#app/screens/theatre/chat/commands/runners';
import { useSendCheer } from '#app/screens/theatre/chat/composer';
import { useGifSend } from '#app/screens/theatre/chat/gifs/send';
import { setStorageValue } from '#app/storage';
import { ChannelProvider } from '#app/theatre-session';
import {
  CHANNEL,
  createRestartingDevice,
  createTestGraphQLClient,
  createTestPlatform,
  OTHER_CHANNEL,
  OTHER_VIEWER,
  TestProviders,
  testChannel,
  VIEWER,
} from '#test/kit';
import { useClaimableBonus } from './channel-points/claimable-bonus';
import { useEmoteUnlock, useOpenEmoteUnlock } from './channel-points/emote-unlock';
import { useGoalCheckout, useSelectGoal } from './channel-points/goals/use-goal-checkout';
import type { CommunityGoal, RewardOption } from './channel-points/model';
import { useInputReward } from './channel-points/redemption';
import { useShareMilestone } from './channel-points/streaks';
import { useClaimReward } from './drops/controller/use-claim-reward';
import { usePollVote, type VotablePoll } from './highlights/poll/vote/use-poll-vote';
import { raidsLeft, useRaidCreatorActions, useRaidParticipation } from './highlights/raid/actions';
import { useCheckout } from './predictions/checkout/use-checkout';
import { useQueueActions } from './request-to-join/sheet/use-queue-actions';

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
  pollID: 'poll',
  channelID: CHANNEL.id,
  cpVoteCost: 10,
  status: 'ACTIVE',
  totalVotes: 0,
  choices: [{ id: 'a', title: 'A', totalVotes: 0 }],
} as unknown as VotablePoll;
const GIF = { id: 'cat', originalUrl: 'https://gif.test/cat' } as never;
const VIEWER_IDENTITY = { userId: VIEWER.id, login: VIEWER.login };
const raid = { raidID: 'raid', sourceChannelID: CHANNEL.id, targetChannelID: OTHER_CHANNEL.id } as never;

let typedCheer = 'Cheer100';
const cheer = spender(
  'ChatInput_SendCheer',
  () => useSendCheer({ channelID: CHANNEL.id }),
  ({ sendCheer }) => sendCheer({ content: typedCheer, zibs: 100, cheermote: 'Cheer' }),
  // Completing the word adds a space, so a cheer that is typed again can end in one.
  () => (typedCheer += ' '),
);
const reward = spender(
  'RedeemCustomReward',
  () =>
    useInputReward({
      selected: REWARD,
      liveReward: REWARD,
      zibsBalance: null,
      obstacle: null,
      viewId: '',
      openedAt: 0,
    }),
  ({ submitInputReward }) => submitInputReward('why?'),
);
const emoteUnlock = spender(
  'UnlockChosenSubscriberEmote',
  () => ({ open: useOpenEmoteUnlock(), ...useEmoteUnlock([UNLOCK]) }),
  ({ open }) => open(UNLOCK, { viewId: '', transactionId: `selection${Math.random()}` }),
  ({ pick }) => pick({ id: 'e', emoteID: 'e', token: 'e' }),
  ({ confirm }) => confirm(),
);
const useGoals = () => ({ selectGoal: useSelectGoal('', 100), ...useGoalCheckout() });
const goal = spender(
  'ContributeCommunityGoal',
  useGoals,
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
      payload: { predictionID: 'prediction', outcomes: [] } as never,
      onStaked: noop,
      onLearnMore: noop,
      deferUntilClosed: noop,
    }),
  ({ place }) => place({ outcomeID: 'yes', amount: 10 }),
);
const pollVote = spender(
  'ChannelPollContext_VoteInPoll',
  () => usePollVote(POLL),
  ({ select }) => select('a'),
  ({ confirm }) => confirm(true),
);

const whisper = spender(
  'ChatCommand_SendWhisper',
  () => useWhisperCommand({ currentUserID: VIEWER.id, userLogin: VIEWER.login }),
  ({ handleWhisper }) => handleWhisper(OTHER_CHANNEL.login, 'psst'),
);

/** What the service carries out once for each transaction id. */
const bookings = [cheer, reward, emoteUnlock, goal, prediction, pollVote, whisper];

type BookingInput = Partial<Record<'id' | 'nonce' | 'transactionID' | 'voteID', string>>;

/** Loses each response to the operation. `spendIn` then returns the transaction id that was sent. */
function losingResponses({ operation, spendIn }: (typeof bookings)[number]) {
  const ids: (string | undefined)[] = [];
  const { client } = createTestGraphQLClient({
    ChatCommand_UserByLogin: { user: { id: OTHER_CHANNEL.id, login: OTHER_CHANNEL.login, displayName: '' } },
    ChannelPoll_PaidVotes: { user: null },
    [operation]({ input }: { input: BookingInput }) {
      ids.push(input.transactionID ?? input.voteID ?? input.nonce ?? input.id);
      throw new Error('The response was lost');
    },
  });
  return async (): Promise<string | undefined> => {
    const { length: before } = ids;
    const unmount = await spendIn(inChannel(client));
    await waitFor(() => expect(ids.length).toBeGreaterThan(before));
    await act(async () => {});
    unmount();
    return ids.at(-1);
  };
}

it.each(bookings)(
  '$operation: a retry after a lost response has the same transaction id, also once the app has restarted',
  async (booking) => {
    const device = createRestartingDevice();
    const spend = losingResponses(booking);
    setViewerIdentity(VIEWER_IDENTITY);
    const id = await spend();
    expect(id).toMatch(/./);
    expect(await spend(), 'from another view').toBe(id);
    device.restart();
    setViewerIdentity({ userId: OTHER_VIEWER.id, login: OTHER_VIEWER.login });
    expect(await spend(), 'the next viewer').not.toBe(id);
    device.restart();
    setViewerIdentity(VIEWER_IDENTITY);
    expect(await spend(), 'after a restart').toBe(id);
  },
);

const CLAIM = [{ rewardGroupID: 'd', dropInstanceID: 'd-1' }];

const spenders = [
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
        channelLogin: CHANNEL.login,
        hasChannel: true,
        currentUserID: VIEWER.id,
        channelId: CHANNEL.id,
        availableClaimID: 'c',
      }),
    ({ claimBonus }) => claimBonus(),
  ),
  spender(
    'SpendAurixSubscriptionCreditMutation',
    () =>
      useCheckoutHandlers({
        session: { channelId: CHANNEL.id },
        currentUserID: VIEWER.id,
        subscriptions: [],
      } as never),
    ({ handleAurixSubscribe }) => handleAurixSubscribe(),
  ),
  spender(
    'ShareChestOpenResults',
    () => useShareChestResults(),
    ({ shareChestResults }) => shareChestResults(CHANNEL.id, 'token'),
  ),
  spender(
    'ShareMilestone',
    () => useShareMilestone({ channelID: CHANNEL.id, milestoneID: 'm', threshold: 5 }),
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
    () => setStorageValue(raidsLeft.of(VIEWER.id), {}),
    ({ toggle }) => toggle(),
  ),
  spender(
    'GoRaid',
    () => useRaidCreatorActions(raid, 0),
    ({ go }) => go(),
  ),
  spender(
    'AddViewerToRTJQueue',
    () => {
      const target = { queueID: 'queue', channelID: CHANNEL.id, viewerID: VIEWER.id };
      return useQueueActions(target as never, noop);
    },
    ({ request }) => request(false),
  ),
  spender(
    'SendGifMessage',
    () => {
      const funnel = useMemo(() => ({ trackClickthrough: noop, trackSendAttempt: noop }) as never, []);
      const options = { channelID: CHANNEL.id, funnel, onGifSend: () => noop, onGifSendSucceeded: noop };
      return useGifSend({ ...options, active: true, holdBack: () => false }, '');
    },
    ({ acceptUgcDisclosure }) => acceptUgcDisclosure(),
    ({ send }) => send(GIF),
  ),
];

it.each(spenders)(
  '$operation: another view sends nothing while a request runs',
  async ({ operation, spendIn }) => {
    const { client, asked } = createTestGraphQLClient();
    const unmount = await spendIn(inChannel(client));
    const sent = () => asked.filter(({ operationName }) => operationName === operation);
    await waitFor(() => expect(sent()).toHaveLength(1));
    unmount();
    await spendIn(inChannel(client));
    expect(sent()).toHaveLength(1);
  },
);

it.each(spenders)(
  '$operation: says nothing when the viewer closes the verification that it needs',
  async (spender) => {
    const spoken: string[] = [];
    accessibility.install({ ...createManualAccessibility(), announce: (text) => void spoken.push(text) });
    const presentChallenge = vi.fn(async () => 'dismissed' as const);
    const { client } = createTestGraphQLClient(
      { [spender.operation]: { data: null, extensions: { challenge: { type: 'challenge-gates' } } } },
      { presentChallenge, credentials: { getToken: () => 'token' } },
    );
    await spender.spendIn(inChannel(client));
    await waitFor(() => expect(presentChallenge).toHaveBeenCalled());
    await act(async () => {});
    expect(spoken).toEqual([]);
  },
);

it.each(spenders)('$operation: the next viewer isn’t told that it failed', async ({ operation, spendIn }) => {
  const spoken: string[] = [];
  accessibility.install({ ...createManualAccessibility(), announce: (text) => void spoken.push(text) });
  let fail = noop;
  const { client } = createTestGraphQLClient({
    [operation]: () => new Promise((_, reject) => (fail = () => reject(new Error('The response was lost')))),
  });
  setViewerIdentity(VIEWER_IDENTITY);
  await spendIn(inChannel(client));
  await waitFor(() => expect(fail).not.toBe(noop));
  act(() => setViewerIdentity({ userId: OTHER_VIEWER.id, login: OTHER_VIEWER.login }));
  await act(async () => fail());
  await act(async () => {});
  expect(spoken).toEqual([]);
});

it('useGoalCheckout counts a contribution once whose response was lost', async () => {
  let given = 0;
  const { client } = createTestGraphQLClient({
    UserPointsContribution() {
      const goalContributions = [{ goal: { id: GOAL.id }, userPointsContributedThisStream: given }];
      return {
        user: {
          id: CHANNEL.id,
          channel: { id: CHANNEL.id, self: { id: VIEWER.id, communityPoints: { goalContributions } } },
        },
      };
    },
    ContributeCommunityGoal() {
      if (given > 0)
        return { contributeCommunityPointsCommunityGoal: { error: { code: 'DUPLICATE_TRANSACTION' } } };
      given = 10;
      throw new Error('The response was lost');
    },
  });
  const { result } = renderHook(useGoals, { wrapper: inChannel(client) });
  for (const isDone of [false, true]) {
    act(() => result.current.selectGoal(GOAL));
    await act(async () => expect(await result.current.contribute(GOAL, 10, false)).toBe(isDone));
    await waitFor(() => expect(result.current.tallyOf(GOAL)).toBe(10));
  }
});

function inChannel(client: ReturnType<typeof createTestGraphQLClient>['client']) {
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } });
  return ({ children }: { children: ReactNode }) => (
    <TestProviders graphql={client} platform={platform}>
      <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
    </TestProviders>
  );
}
