import { type ApolloClient, gql } from '@apollo/client';
import { act, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { clock, noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { createTestGraphQLClient, renderWithProviders, testChannel } from '#test/kit';
import type { RewardOption } from '../model';
import { useChannelPoints } from '../use-channel-points';
import type { RewardObstacle } from './availability';
import { shouldShowCustomPowerUpsDisclaimer } from './power-up-disclaimer';
import { useInputReward } from './use-input-reward';
import { useRedeem } from './use-redeem';
import { useSelectReward } from './use-reward-selection';
import { useRewardSheet } from './use-reward-sheet';

const channel = testChannel();

const QUESTION = { id: 'q', kind: 'custom', title: 'Ask', cost: 250, pricingType: 'POINTS' } as RewardOption;
const POWER_UP = { ...QUESTION, pricingType: 'ZIBS', zibsCost: 250 };
const LOST = 'lost';

/** Renders a part of the chat that spends points. Returns how to unmount it, and how to mount it again. */
function renderInChat(graphql: ApolloClient, Part: () => null) {
  let show: (mount: number) => void = noop;
  function Chat() {
    useChannelPoints('orla');
    const [mount, setMount] = useState(1);
    show = setMount;
    return mount > 0 && <Part key={mount} />;
  }
  renderWithProviders(
    <ChannelProvider value={channel}>
      <Chat />
    </ChannelProvider>,
    { graphql },
  );
  return { unmount: () => act(() => show(0)), turn: () => act(() => show(2)) };
}

/** Answers each request with the next error code: null succeeds, and `LOST` fails the request. */
function mount(
  selected: RewardOption,
  codes: (string | null)[],
  { zibsBalance = 250, liveReward = selected, obstacle = null as RewardObstacle | null } = {},
) {
  const openedAt = clock().now();
  const inputs: Record<string, unknown>[] = [];
  const { client } = createTestGraphQLClient({
    ChatChannelPoints: { channel: null },
    RedeemCustomReward({ input }: { input?: Record<string, unknown> }) {
      const code = codes[inputs.push({ ...input }) - 1];
      if (code === LOST) throw new Error('offline');
      return { redeemCommunityPointsCustomReward: { error: code && { code } } };
    },
  });
  const flow = {} as ReturnType<typeof useInputReward>;
  let setBalance: (zibs: number) => void = noop;
  const { unmount: close, turn } = renderInChat(client, function Composer() {
    const [balance, set] = useState(zibsBalance);
    setBalance = set;
    Object.assign(
      flow,
      useInputReward({ selected, liveReward, zibsBalance: balance, obstacle, viewId: 'view', openedAt }),
    );
    return null;
  });
  return {
    flow,
    inputs,
    submit: (text = ' why? ') => act(() => flow.submitInputReward(text)),
    setBalance: (zibs: number) => act(() => setBalance(zibs)),
    close,
    turn,
  };
}

it.each([
  ['a lost response keeps the id', QUESTION, [LOST, 'DUPLICATE_TRANSACTION'], [false, true], 1],
  ['a refusal ends the id', QUESTION, [LOST, 'USER_BANNED', null], [false, false, true], 2],
  ['a refusal closes a power-up', POWER_UP, [LOST, 'USER_BANNED'], [false, 'refused'], 1],
])('submitInputReward: %s', async (_, reward, codes, outcomes, idCount) => {
  const { submit, inputs } = mount(reward, codes);
  for (const outcome of outcomes) expect(await submit()).toBe(outcome);
  expect(new Set(inputs.map((input) => input.transactionID)).size).toBe(idCount);
});

it('submitInputReward retries with the same id after a rotation, however late', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const { submit, inputs, turn } = mount(QUESTION, [LOST, null]);
  await submit();
  vi.setSystemTime(Date.now() + 60_000);
  turn();
  await submit();
  expect(inputs).toHaveLength(2);
  expect(inputs[1]?.transactionID).toBe(inputs[0]?.transactionID);
});

it('submitInputReward sends a double tap once, a power-up at its price in Zibs and the text trimmed', async () => {
  const { flow, inputs } = mount(POWER_UP, [null]);
  await act(() => Promise.all([flow.submitInputReward(' why? '), flow.submitInputReward(' why? ')]));
  expect(inputs).toMatchObject([{ cost: 0, zibsCost: 250, pricingType: 'ZIBS', textInput: 'why?' }]);
});

it('submitInputReward sends nothing for too few Zibs, blank text or a change not yet accepted', async () => {
  const short = mount(POWER_UP, [], { zibsBalance: 249 });
  await short.submit();
  expect(short.flow.warning).toBe("You don't have enough Zibs for this reward!");
  expect(short.inputs).toEqual([]);
  short.setBalance(250);
  expect(short.flow.warning).toBeNull();

  const changed = mount(QUESTION, [null], { liveReward: { ...QUESTION, cost: 300 } });
  await changed.submit();
  act(() => changed.flow.acceptChange());
  changed.turn();
  await changed.submit('  ');
  await changed.submit();
  expect(changed.inputs).toMatchObject([{ cost: 300 }]);
});

it.each([
  ["isn't for this viewer", { message: 'Subscribers only' }, 0],
  // Its stock may have gone to an earlier try, whose response was lost.
  ['is out of stock', { kind: 'generic', message: 'Out of stock' }, 1],
] as const)(
  'submitInputReward leaves the explanation to the composer if a reward %s',
  async (_, obstacle, requests) => {
    const { submit, flow, inputs } = mount(QUESTION, ['DISABLED'], { obstacle });
    expect(await submit()).toBe(false);
    expect(inputs).toHaveLength(requests);
    expect(flow.warning).toBeNull();
  },
);

it.each([QUESTION, POWER_UP])(
  'submitInputReward names what has failed once the composer has closed: $pricingType',
  async (reward) => {
    const { flow, close } = mount(reward, ['DISABLED']);
    let submission: Promise<unknown> | undefined;
    act(() => {
      submission = flow.submitInputReward('why?');
    });
    close();
    await act(() => submission);
    screen.getByText(/Ask.*Orla/);
  },
);

it("useRedeem refetches the viewer's emotes when a random unlock's response is lost", async () => {
  let reads = 0;
  const { client } = createTestGraphQLClient({
    ChatChannelPoints: { channel: null },
    ChatEmoteSets() {
      reads++;
      return { currentUser: null };
    },
    UnlockRandomSubscriberEmote() {
      throw new Error('offline');
    },
  });
  const emotes = client
    .watchQuery({ query: gql('query ChatEmoteSets { currentUser { id } }') })
    .subscribe(noop);
  const flow = {} as ReturnType<typeof useRedeem>;
  renderInChat(client, function Sheet() {
    Object.assign(flow, useRedeem('view'));
    return null;
  });
  await waitFor(() => expect(reads).toBe(1));
  const reward = { ...QUESTION, kind: 'automatic', automaticType: 'RANDOM_SUB_EMOTE_UNLOCK' } as const;
  await act(() => flow.redeem(reward, {}));
  await waitFor(() => expect(reads).toBe(2));
  emotes.unsubscribe();
});

it.each([
  ['closed and opened again', null, false, null],
  ['closed', null, false, 'You redeemed “Ask”.'],
  ['closed', 'USER_BANNED', false, /banned/],
  ['unmounted', 'USER_BANNED', true, /banned/],
  ['unmounted', 'DISABLED', true, /Ask.*Orla/],
  ['open', 'USER_BANNED', true, null],
])('useRewardSheet: %s before the response %s', async (event, code, staysOpen, notice) => {
  let respond = noop;
  const { client } = createTestGraphQLClient({
    ChatChannelPoints: { channel: null },
    async RedeemCustomReward() {
      await new Promise<void>((resolve) => {
        respond = resolve;
      });
      return { redeemCommunityPointsCustomReward: { error: code && { code } } };
    },
  });
  const reward = { ...QUESTION, isRedeemable: true, isInStock: true, isEnabled: true };
  const flow = {} as { select(reward: RewardOption): void; sheet: ReturnType<typeof useRewardSheet> };
  const { unmount } = renderInChat(client, function Sheet() {
    flow.select = useSelectReward({
      viewId: 'view',
      pointsBalance: 1000,
      isUserSubscribed: false,
      isChannelSubsOnlyMode: false,
      isModerator: false,
      canRedeem: true,
      onOpenInput: noop,
    });
    flow.sheet = useRewardSheet({
      rewards: [{ ...reward, id: 'other', cost: 1 }, reward],
      onOpenInput: noop,
    });
    return null;
  });
  act(() => flow.select(reward));
  act(() => flow.sheet?.onConfirm());
  await waitFor(() => expect(respond).not.toBe(noop));
  // A second press changes nothing.
  act(() => flow.sheet?.onConfirm());
  if (event.startsWith('closed')) act(() => flow.sheet?.onClose());
  if (event.endsWith('again')) act(() => flow.select(reward));
  if (event === 'unmounted') unmount();
  await act(async () => respond());
  if (notice) await screen.findByText(notice);
  else await waitFor(() => expect(flow.sheet?.submitting).toBe(false));
  expect(flow.sheet?.visible).toBe(staysOpen);
  expect(screen.queryAllByText(/./)).toHaveLength(notice ? 1 : 0);
});

it.each([
  [null, true],
  [1, false],
  [0, true],
  // By a clock that was a year ahead.
  [63_072_000_000, true],
])('shouldShowCustomPowerUpsDisclaimer a year after 0, acknowledged at %s: %s', (acknowledgedAt, shows) => {
  expect(shouldShowCustomPowerUpsDisclaimer(acknowledgedAt, 31_536_000_000)).toBe(shows);
});
