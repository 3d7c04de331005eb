import { act, renderHook, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import type { RewardOption } from '../model';
import { buildChosenEmoteOptions, buildModifiableEmoteGroups, emptyStateOf } from './options';
import type { EmoteUnlockAnswer } from './query';
import { useEmoteUnlock, useOpenEmoteUnlock } from './use-emote-unlock';

function answerOf(unlockable: Record<string, boolean>, owned: Record<string, string[]>) {
  const emote = (id: string) => ({ id, token: id });
  const emoteVariants = Object.entries(unlockable).map(([id, isUnlockable]) => ({
    id,
    isUnlockable,
    emote: emote(id),
    modifications: ['GR', 'UP'].map((code) => ({ id: `${id}_${code}`, emote: emote(`${id}_${code}`) })),
  }));
  const emotes = Object.entries(owned).map(([id, codes]) => ({
    id,
    modifiers: codes.map((code) => ({ code })),
  }));
  return {
    channel: { communityPointsSettings: { emoteVariants: [null, ...emoteVariants] } },
    currentUser: { emoteSets: [{ emotes }] },
  } as EmoteUnlockAnswer;
}

it('buildChosenEmoteOptions and buildModifiableEmoteGroups offer only what can still be unlocked', () => {
  const answer = answerOf({ a: true, b: false, c: false, d: true }, { b: ['GR'], d: ['GR', 'UP'] });
  expect(buildChosenEmoteOptions(answer).map(({ id }) => id)).toEqual(['a']);
  const groups = buildModifiableEmoteGroups(answer);
  expect(
    groups.map(({ base, modifications }) => [base.id, ...modifications.map(({ owned }) => owned)]),
  ).toEqual([
    ['a', false, false],
    ['b', true, false],
  ]);
});

it.each([
  [{}, {}, 'no-emotes', 'no-emotes'],
  [{ a: false }, {}, 'no-emotes', 'no-emotes'],
  [{ a: true }, { a: ['GR'] }, 'all-owned', null],
  [{ a: true }, { a: ['GR', 'UP'] }, 'all-owned', 'all-owned'],
])('emptyStateOf for variants %o and owned %o', (variants, owned, chosen, modified) => {
  const answer = answerOf(variants, owned);
  expect([emptyStateOf(answer, false), emptyStateOf(answer, true)]).toEqual([chosen, modified]);
});

const CHANNEL = { id: '900', login: 'orla', viewer: { id: '1' } } as Channel;
const REWARD = {
  id: 'r',
  kind: 'automatic',
  automaticType: 'CHOSEN_SUB_EMOTE_UNLOCK',
  cost: 10,
} as RewardOption;

function renderUnlock(graphql: object) {
  const hook = renderHook(
    () => ({ open: useOpenEmoteUnlock(), ...useEmoteUnlock([{ ...REWARD, id: 'other', cost: 99 }, REWARD]) }),
    {
      wrapper: ({ children }) => (
        <TestProviders graphql={graphql as ComponentProps<typeof TestProviders>['graphql']}>
          <ChannelProvider value={CHANNEL}>{children}</ChannelProvider>
        </TestProviders>
      ),
    },
  );
  act(() => hook.result.current.open(REWARD, { viewId: 'view', transactionId: 'selection' }));
  return hook;
}

it('useEmoteUnlock keeps a transaction id for a retry of its emote only', async () => {
  const sent: string[] = [];
  const graphql = {
    async UnlockChosenSubscriberEmote({ input }: { input: { transactionID: string } }) {
      const isRepeat = sent.includes(input.transactionID);
      if (sent.push(input.transactionID) === 1) throw new Error('The response was lost');
      const error = isRepeat
        ? { __typename: 'SpendPointsError', code: 'TRANSACTION_ALREADY_COMMITTED' }
        : null;
      return { unlockChosenSubscriberEmote: { __typename: 'UnlockEmotePayload', balance: 0, error } };
    },
  };
  const { result } = renderUnlock(graphql);
  async function unlock(id: string) {
    act(() => result.current.back());
    expect(result.current.flow?.error).toBeUndefined();
    act(() => result.current.pick({ id, emoteID: id, token: id }));
    await act(() => Promise.all([result.current.confirm(), result.current.confirm()]));
    return result.current.flow?.unlockedEmote?.id;
  }
  expect([await unlock('a'), await unlock('b'), await unlock('a'), await unlock('c')]).toEqual([
    undefined,
    'b',
    'a',
    'c',
  ]);
  expect(sent.map((id) => id === 'selection')).toEqual([true, false, true, false]);
  expect(new Set(sent).size).toBe(3);
});

it('useEmoteUnlock: a reward opened again takes a choice while the first request runs, and a closing sheet spends nothing', async () => {
  const answers: (() => void)[] = [];
  const { result } = renderUnlock({
    async UnlockChosenSubscriberEmote() {
      await new Promise<void>((resolve) => answers.push(resolve));
      return { unlockChosenSubscriberEmote: { balance: 0, error: null } };
    },
  });
  const pick = (id: string) => act(() => result.current.pick({ id, emoteID: id, token: id }));
  pick('a');
  const confirmed = result.current.confirm();
  await act(() => vi.waitFor(() => expect(answers).toHaveLength(1)));
  pick('b');
  expect(result.current.flow?.picked?.option.id).toBe('a');
  act(() => result.current.close());
  act(() => result.current.open(REWARD, { viewId: 'view', transactionId: 'next' }));
  pick('b');
  expect(result.current.flow?.picked?.option.id).toBe('b');
  answers[0]?.();
  await act(() => confirmed);
  act(() => result.current.close());
  await act(() => result.current.confirm());
  expect(answers).toHaveLength(1);
});

it.each([
  ['closed', 'fails', /Something went wrong/],
  ['closed', 'succeeds', /You can now use apple/],
  ['open', 'succeeds', null],
])(
  'useEmoteUnlock: if its sheet is %s when the request %s, a snackbar says %s',
  async (state, end, notice) => {
    const { result } = renderUnlock({
      async UnlockChosenSubscriberEmote() {
        if (end === 'fails') throw new Error('offline');
        return { unlockChosenSubscriberEmote: { balance: 0, error: null } };
      },
    });
    act(() => result.current.pick({ id: 'a', emoteID: 'a', token: 'apple' }));
    expect(result.current.requirementsChanged).toBe(false);
    const confirmed = result.current.confirm();
    if (state === 'closed') act(() => result.current.close());
    await act(() => confirmed);
    expect(screen.queryAllByText(notice ?? /./)).toHaveLength(notice ? 1 : 0);
  },
);
