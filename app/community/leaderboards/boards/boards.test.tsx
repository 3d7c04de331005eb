import { act, waitFor } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { describe, expect, it, vi } from 'vitest';
import { userLeaderboard, userLeaderboardEntry } from '#app/pubsub';
import { createTestGraphQLClient, createTestPush, renderHookWithProviders } from '#test/kit';
import { useLeaderboardPubsub, useLiveUserBoard } from './live-boards';
import { mergeUserLeaderboard, toUserItem } from './merge';
import type { ChannelLeaderboardAnswer, UserBoard } from './queries';
import { flattenLeaderboard, selectAvailableBoards } from './select';
import { getEligibleLeaderboardRank } from './take-rank';
import { getLeaderboardResetText } from './texts';

const named = (id: string) => ({ login: `login-${id}`, displayName: id.toUpperCase() });
const topOf = (...ids: string[]) => ids.map((userId, at) => ({ userId, rank: at + 1, score: 10 - at }));
const boardOf = (...ids: string[]) =>
  ({
    id: 'board',
    items: {
      edges: topOf(...ids).map((entry) => ({ node: toUserItem('board', entry, named(entry.userId)) })),
    },
    myPosition: null,
  }) as UserBoard;
const namesOn = (board: UserBoard | null) =>
  flattenLeaderboard({ type: 'SUBGIFT', board })
    .map(({ displayName }) => displayName)
    .join(' ');

describe('selectAvailableBoards', () => {
  const leaderboard = {
    defaultLeaderboard: 'CLIP',
    isSubGiftEnabled: true,
    isCheerEnabled: true,
    isClipEnabled: true,
  };
  const withClips = {
    leaderboardSet: { clip: { items: { edges: [{ node: { id: 'c', rank: 1, score: 1, clip: null } }] } } },
  };
  const user = {
    settings: { leaderboard },
    cheer: {},
    subscriptionProducts: [{}],
    stream: {},
    channel: { leaderboardSet: {} },
  };
  it.each([
    ['everything on', {}, { isAllowed: true }, 'SUBGIFT CHEER CLIP'],
    ['no default board', { settings: { leaderboard: { ...leaderboard, defaultLeaderboard: '' } } }, {}, ''],
    ['no cheering or products', { cheer: null, subscriptionProducts: [null] }, { isAllowed: true }, 'CLIP'],
    [
      'a clip refusal that the viewer can lift',
      {},
      { errorCode: 'USER_NOT_FOLLOWING' },
      'SUBGIFT CHEER CLIP',
    ],
    ['another clip refusal', {}, { errorCode: 'USER_BANNED' }, 'SUBGIFT CHEER'],
    ['offline, without clips', { stream: null }, { isAllowed: true }, 'SUBGIFT CHEER'],
    ['offline, with clips', { stream: null, channel: withClips }, {}, 'SUBGIFT CHEER CLIP'],
    ['a DJ', { roles: { isParticipatingDJ: true }, channel: withClips }, {}, 'SUBGIFT CHEER'],
  ])('%s', (_name, changes, canCreateClip, types) => {
    const answer = { user: { ...user, ...changes }, canCreateClip } as unknown as ChannelLeaderboardAnswer;
    expect(
      selectAvailableBoards(answer)
        .map(({ type }) => type)
        .join(' '),
    ).toBe(types);
  });
});

it.each([
  ['ALLTIME', 5, null],
  ['DAY', 5, 'Resets every day at 12:00 AM PT'],
  ['WEEK', 86_399, 'Resets in less than a day'],
  ['WEEK', 172_801, 'Resets in 2 days'],
])('getLeaderboardResetText: %s with %i s left', (period, seconds, text) => {
  expect(getLeaderboardResetText(createIntl({ locale: 'en' }), period, seconds)).toBe(text);
});

it('mergeUserLeaderboard sorts by rank, prefers known names and leaves out the nameless', () => {
  const update = {
    top: topOf('a', 'b', 'me', 'c').reverse(),
    trigger: { userId: 'b', login: 'login-b', displayName: 'Bee' },
  };
  const resolved = new Map([
    ['a', named('stale')],
    ['c', named('c')],
  ]);
  const merged = mergeUserLeaderboard(boardOf('a', 'b', 'gone'), update, 'me', resolved);
  expect(namesOn(merged)).toBe('A Bee C');
  expect(merged.myPosition).toMatchObject({ id: 'board-me', rank: 3, user: { login: '' } });
  expect(mergeUserLeaderboard(merged, { top: [], trigger: undefined }, 'me')).toBe(merged);
});

describe('useLiveUserBoard', () => {
  function mount(identities: (variables: { ids: string[] }) => Promise<Record<string, unknown>>) {
    const push = createTestPush();
    const { client, asked } = createTestGraphQLClient({ LeaderboardUserIdentities: identities });
    const [queried, refetch] = [boardOf('a', 'b'), vi.fn(async () => ({}))];
    const query = { loading: false, refetch };
    const { result } = renderHookWithProviders(() => useLiveUserBoard(queried, { selfId: 'me', query }), {
      push: push.client,
      graphql: client,
    });
    const send = (...ids: string[]) =>
      act(() =>
        push.send(userLeaderboard('board'), {
          top: ids.map((entry_key, at) => ({ entry_key, rank: at + 1 })),
        }),
      );
    return { result, send, push, asked, refetch };
  }
  const usersOf = (ids: string[]) => ({ users: ids.map((id) => ({ __typename: 'User', id, ...named(id) })) });

  it('adds late names to the newest top, and requests no name twice', async () => {
    let respond = () => {};
    const response = new Promise<void>((resolve) => {
      respond = resolve;
    });
    const { result, send, asked } = mount(({ ids }) => response.then(() => usersOf(ids)));
    send('c', 'a', 'b');
    send('b', 'c');
    expect(namesOn(result.current)).toBe('B');
    respond();
    await waitFor(() => expect(namesOn(result.current)).toBe('B C'));
    send('a', 'b', 'c');
    expect(namesOn(result.current)).toBe('A B C');
    expect(asked).toHaveLength(1);
  });

  it('keeps the named rows when the request fails, and retries with a later message', async () => {
    const identities = vi
      .fn(async ({ ids }: { ids: string[] }) => usersOf(ids))
      .mockRejectedValueOnce(new Error('down'));
    const { result, send } = mount(identities);
    send('b', 'c', 'a');
    expect(namesOn(result.current)).toBe('B A');
    await waitFor(() => {
      if (identities.mock.calls.length < 2) send('b', 'c', 'a');
      expect(namesOn(result.current)).toBe('B C A');
    });
  });

  it("follows the viewer's place below the top, and refetches after a gap", async () => {
    const { result, push, refetch } = mount(async () => ({}));
    const entry = { entry_key: 'me', rank: 12, score: 3 };
    act(() => push.send(userLeaderboardEntry('me', 'board'), { top: [], entry_context: { entry } }));
    expect(result.current?.myPosition).toMatchObject({ rank: 12, score: 3 });
    for (const status of ['subscribed', 'lost', 'subscribed'])
      push.setStatus(userLeaderboard('board'), status);
    await waitFor(() => expect(refetch).toHaveBeenCalledOnce());
  });
});

it('useLeaderboardPubsub: phones part to read the boards that have started over', async () => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const refetch = vi.fn(async () => ({}));
  const subGift = { ...boardOf('a'), secondsRemaining: 7200 };
  const answer = {
    user: { channel: { leaderboardSet: { subGift } } },
  } as unknown as ChannelLeaderboardAnswer;
  renderHookWithProviders(
    () => useLeaderboardPubsub(answer, { selfId: 'me', query: { loading: false, refetch } }),
    { push: createTestPush().client },
  );
  await act(() => vi.advanceTimersByTimeAsync(7_200_000 + 4 * 60_000));
  expect(refetch).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(2 * 60_000));
  expect(refetch).toHaveBeenCalledOnce();
});

const FULL = [900, 800, 700, 600, 500, 400, 300, 60, 50, 50];
it.each([
  ['an open place', 'CHEER', [4, 3, 2, 1], null, { cheerMinimumZibs: 100 }, [5, 100]],
  ['a tie', 'CHEER', FULL, null, {}, [9, 51]],
  ['a tie below the minimum', 'CHEER', FULL, null, { cheerMinimumZibs: 100 }, [9, 100]],
  ['the place above', 'SUBGIFT', [9, 8, 7, 3], { rank: 4, score: 3 }, {}, [3, 5]],
  ['more than 5 gifts', 'SUBGIFT', [20, 15], { rank: 2, score: 15 }, {}, null],
  ['more than 2000 Zibs', 'CHEER', [2001, 1], { rank: 2, score: 1 }, {}, null],
  ['the leader', 'SUBGIFT', [1], { rank: 1, score: 1 }, {}, null],
  ['the owner', 'SUBGIFT', [], null, { currentUserId: 'channel' }, null],
  ['a high cheer minimum', 'SUBGIFT', [], null, { cheerMinimumZibs: 2001 }, null],
  ['no cheer settings', 'CHEER', [], null, { cheerMinimumZibs: 0 }, null],
  ['clips', 'CLIP', [], null, {}, null],
  ['a gap in the list', 'SUBGIFT', [9, 8, null, 3], null, {}, null],
  ['a gap at its end', 'SUBGIFT', [9, 8, null], { rank: 4, score: 3 }, {}, null],
] as const)('getEligibleLeaderboardRank: %s', (_name, type, scores, position, changes, expected) => {
  const channel = {
    cheerMinimumZibs: 1,
    hasSubscriptionProduct: true,
    currentUserId: 'me',
    channelId: 'channel',
    ...changes,
  };
  const offer = getEligibleLeaderboardRank(
    type,
    scores.flatMap((score, at) => (score === null ? [] : { rank: at + 1, score })),
    position,
    channel,
  );
  expect(offer.isUserEligible ? [offer.targetRank, offer.amount] : null).toEqual(expected);
});
