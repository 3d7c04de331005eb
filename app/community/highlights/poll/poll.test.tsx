import { act, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { createIntl } from 'react-intl';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { noop, setViewerIdentity } from '#app/platform';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { createTestGraphQLClient, TestProviders, testChannel } from '#test/kit';
import { createHighlightStackStore } from '../store';
import {
  type ChannelPollPayload,
  getChannelPollUi,
  isPollDismissed,
  recordChannelPollVote,
  rememberPollDismissal,
} from './model';
import { createPollOutlet } from './outlet';
import { createPollTracker } from './tracker';
import { usePollVote } from './vote';

const pollWith = (a: number, b: number, change: Partial<ChannelPollPayload> = {}): ChannelPollPayload => ({
  pollID: 'poll',
  title: 'Where to?',
  status: 'ACTIVE',
  choices: [
    { id: 'a', title: 'A', totalVotes: a },
    { id: 'b', title: 'B', totalVotes: b },
  ],
  totalVotes: a + b,
  totalVoters: a + b,
  durationSeconds: 60,
  remainingDurationMilliseconds: 30_000,
  topCommunityPointsContributor: null,
  currentUserID: '1',
  channelID: '900',
  isChatBanned: false,
  isBroadcaster: false,
  cpVotingEnabled: true,
  cpVoteCost: 100,
  multichoiceEnabled: false,
  ...change,
});

beforeEach(() => setViewerIdentity({ userId: '1' }));

it.each([
  ['the same viewer', '1', true],
  ['another viewer', '2', false],
  ['a signed-out viewer', undefined, false],
])('getChannelPollUi shows a recorded vote only to its voter: read by %s', (_who, userId, voted) => {
  recordChannelPollVote('poll', 'a', 1, 10);
  setViewerIdentity({ userId });
  expect(getChannelPollUi('poll').voted).toBe(voted);
});

describe('createPollTracker', () => {
  function setUp() {
    const stack = createHighlightStackStore(() => 'stack');
    const tracker = createPollTracker(createPollOutlet(stack, null, () => createIntl({ locale: 'en' })));
    const cards = () => stack.getState().highlights;
    const counts = () => tracker.current()?.choices.map(({ totalVotes }) => totalVotes);
    return { stack, tracker, counts, cards };
  }

  it.each([
    ['applyPushed', 'applyQueried'],
    ['applyQueried', 'applyQueried'],
    ['applyQueried', 'applyPushed'],
  ] as const)('lowers no count: %s, then %s', (first, second) => {
    const { tracker, counts } = setUp();
    tracker[first](pollWith(10, 5));
    tracker[second](pollWith(8, 7));
    expect(counts()).toEqual([10, 7]);
  });

  it('keeps the running poll when the last one is archived', () => {
    const { tracker, counts, cards } = setUp();
    tracker.applyQueried(pollWith(10, 5, { selfVoterVotesBase: 1 }));
    tracker.clear('last');
    tracker.applyPushed(pollWith(1, 1, { pollID: 'other', status: 'COMPLETED' }));
    tracker.applyPushed(pollWith(9, 5));
    expect(counts()).toEqual([10, 5]);
    expect(tracker.settingsOf('poll')?.selfVoterVotesBase).toBe(1);
    expect(cards()).toHaveLength(1);
  });

  it('gives an ended poll 60 s, and lets no stale response reopen or restore it', () => {
    const { tracker, cards } = setUp();
    tracker.applyPushed(pollWith(1, 0, { status: 'COMPLETED' }));
    tracker.applyQueried(pollWith(1, 0));
    const [{ event, startedAt = 0, expiresAt } = {}] = cards();
    expect([event?.stage, expiresAt]).toEqual(['ended', startedAt + 60_000]);
    tracker.clear('poll');
    tracker.applyQueried(pollWith(1, 0));
    expect(cards()).toEqual([]);
  });

  it('shows a result once, however often the service repeats it', () => {
    const { stack, tracker, cards } = setUp();
    const ended = pollWith(1, 0, { status: 'COMPLETED' });
    tracker.applyPushed(ended);
    tracker.applyQueried({ ...ended });
    expect(cards()).toHaveLength(1);
    stack.pruneExpired(Number.POSITIVE_INFINITY);
    tracker.applyQueried({ ...ended });
    expect(cards()).toEqual([]);
  });

  it.each(['applyPushed', 'applyQueried'] as const)(
    '%s: keeps an open poll away that the viewer dismissed on an earlier visit, but shows its result',
    async (apply) => {
      const { tracker, cards } = setUp();
      const open = pollWith(1, 0, { pollID: `dismissed-${apply}` });
      const ended = { ...open, status: 'COMPLETED' };
      rememberPollDismissal(open);
      await vi.waitFor(() => expect(isPollDismissed(open)).toBe(true));
      tracker[apply](open);
      expect(cards()).toEqual([]);
      tracker[apply](ended);
      expect(cards()).toMatchObject([{ event: { stage: 'ended' } }]);
    },
  );

  it('lifts the vote floor once the counts have caught up', () => {
    const { tracker } = setUp();
    recordChannelPollVote('poll', 'a', 1, 10);
    tracker.applyPushed(pollWith(10, 0));
    expect(getChannelPollUi('poll').voteFloor).toEqual({ choiceTotals: { a: 11 } });
    tracker.applyPushed(pollWith(11, 0));
    expect(getChannelPollUi('poll')).toMatchObject({ voted: true, voteFloor: null });
  });
});

describe('usePollVote', () => {
  function setUp(viewerId: string | null = '1') {
    let respond: (voteInPoll: unknown) => void = noop;
    const { client, asked } = createTestGraphQLClient({
      ChannelPollContext_VoteInPoll: () =>
        new Promise((resolve) => {
          respond = (voteInPoll) => resolve({ voteInPoll });
        }),
    });
    const id = viewerId ?? undefined;
    const viewer = {
      isLoggedIn: Boolean(id),
      id,
      login: id,
      isFollowing: false,
    };
    const requireLogin = vi.fn();
    const channel: Channel = {
      id: '900',
      login: 'orla',
      displayName: 'Orla',
      isLive: true,
      viewer,
      requireLogin,
    };
    const wrapper = ({ children }: { children: ReactNode }) => (
      <TestProviders graphql={client}>
        <ChannelProvider value={channel}>{children}</ChannelProvider>
      </TestProviders>
    );
    vi.useFakeTimers();
    const open = () => renderHook(() => usePollVote(pollWith(10, 5)), { wrapper });
    const { result, unmount } = open();
    const run = (action: () => void, ms = 50) =>
      act(async () => {
        action();
        await vi.advanceTimersByTimeAsync(ms);
      });
    return {
      result,
      unmount,
      open,
      asked,
      requireLogin,
      run,
      respond: (payload: unknown) => run(() => respond(payload)),
    };
  }

  it.each([
    ['a success', { voter: null, error: null }, 16, true, 'a', undefined],
    ['TOKENS_REQUIRED', { voter: null, error: { code: 'TOKENS_REQUIRED' } }, 15, true, null, 'failed'],
    ['another code', { voter: null, error: { code: 'POLL_NOT_ACTIVE' } }, 15, false, 'a', 'failed'],
    ['no payload', null, 15, false, 'a', 'unconfirmed'],
  ])('counts two taps as one vote, then settles it on %s', async (...row) => {
    const [, payload, total, hasVoted, selectedID, notice] = row;
    const { result, asked, run, respond } = setUp();
    await run(() => result.current.select('a'));
    await run(() => {
      result.current.voteForFree();
      result.current.voteForFree();
    });
    expect([asked.length, result.current.counts.totalVotes]).toEqual([1, 16]);
    await respond(payload);
    // A lost response is asked for again.
    if (payload === null) await respond(payload);
    expect(result.current).toMatchObject({ counts: { totalVotes: total }, hasVoted, selectedID });
    expect(result.current.notice?.kind).toBe(notice);
  });

  it('repeats a paid vote without a response, then withdraws it, and counts it again on a late success', async () => {
    const { result, asked, run, respond } = setUp();
    await run(() => result.current.select('b'));
    await run(() => result.current.voteWithPoints());
    expect([asked.length, result.current.isConfirming]).toEqual([0, true]);
    await run(() => result.current.confirm(true));
    expect(result.current.pendingSpend).toBe(100);
    expect(asked[0]?.variables).toMatchObject({ input: { choiceID: 'b', tokens: { channelPoints: 100 } } });
    await run(noop, 60_000);
    expect(asked.map(({ variables }) => variables)).toEqual([asked[0]?.variables, asked[0]?.variables]);
    expect(result.current).toMatchObject({ counts: { totalVotes: 16 }, notice: null, canVote: false });
    await run(noop, 60_000);
    expect(result.current).toMatchObject({
      counts: { totalVotes: 15 },
      pendingSpend: 0,
      notice: { kind: 'unconfirmed' },
      canVote: true,
    });
    await respond({ voter: null, error: null });
    expect(result.current).toMatchObject({ counts: { totalVotes: 16 }, notice: null });
  });

  it.each([
    ['tells that it counts already', true, [1, 1, 2]],
    ['counts it now', false, [0, 1, 2]],
  ])('repeats a paid vote whose answers were lost, and %s', async (_, isBooked, paidVotes) => {
    const booked = new Set<string>();
    let isLost = true;
    const votes = () => ({ id: 'votes', total: booked.size, base: 0, communityPoints: booked.size });
    const { client } = createTestGraphQLClient({
      ChannelPoll_PaidVotes: () => ({
        user: {
          id: '900',
          viewablePoll: { id: 'poll', self: { voter: { id: 'voter', votes: votes() } } },
        },
      }),
      ChannelPollContext_VoteInPoll({ input }: { input: { voteID: string } }) {
        if (!isLost || isBooked) booked.add(input.voteID);
        if (isLost) throw new Error('The response was lost');
        const voter = { id: 'voter', choices: [], poll: null, tokens: null, user: null, votes: votes() };
        return { voteInPoll: { voter, error: null } };
      },
    });
    const viewer = { isLoggedIn: true, id: '1' };
    const { result } = renderHook(() => usePollVote(pollWith(10, 5)), {
      wrapper: ({ children }) => (
        <TestProviders graphql={client}>
          <ChannelProvider value={testChannel({ viewer })}>{children}</ChannelProvider>
        </TestProviders>
      ),
    });
    vi.useFakeTimers();
    act(() => result.current.select('a'));
    const seen: unknown[] = [];
    for (isLost of [true, false, false]) {
      await act(async () => {
        result.current.confirm(true);
        await vi.advanceTimersByTimeAsync(2000);
      });
      seen.push([result.current.notice?.kind, booked.size]);
    }
    const [lost, retried, next] = paidVotes;
    expect(seen).toEqual([
      ['unconfirmed', lost],
      [undefined, retried],
      [undefined, next],
    ]);
    expect(screen.queryAllByText(/Your earlier try went through/)).toHaveLength(isBooked ? 1 : 0);
  });

  it('keeps the selection when another event takes the card’s place', async () => {
    const { result, run, unmount, open } = setUp();
    await run(() => result.current.select('b'));
    unmount();
    expect(open().result.current.selectedID).toBe('b');
  });

  it('shows the notice about a missing choice for 2 s', async () => {
    const { result, run } = setUp();
    await run(() => result.current.voteForFree());
    expect(result.current.notice?.kind).toBe('choose-first');
    await run(noop, 2000);
    expect(result.current.notice).toBeNull();
  });

  it('sends a signed-out viewer to the login', async () => {
    const { result, asked, requireLogin, run } = setUp(null);
    await run(() => result.current.select('a'));
    await run(() => result.current.voteForFree());
    expect([requireLogin.mock.calls.length, asked.length]).toEqual([1, 0]);
  });
});
