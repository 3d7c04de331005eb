import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { links, noteServiceTime } from '#app/platform';
import { ChannelProvider, TheatreStoreProvider, useTheatreSelector } from '#app/theatre-session';
import { createTestGraphQLClient, type GraphQLAnswers, TestProviders, testChannel } from '#test/kit';
import { useRTJHeartbeat } from './heartbeat';
import { useStagemateJoin } from './join';
import { useRTJViewerRequirements } from './use-viewer-requirements';

beforeEach(() => void vi.useFakeTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

function render<Props, Result>(hook: (props: Props) => Result, initialProps: Props, answers: GraphQLAnswers) {
  const { client, asked } = createTestGraphQLClient(answers);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TestProviders graphql={client}>{children}</TestProviders>
  );
  return { asked, ...renderHook(hook, { initialProps, wrapper }) };
}

const FOLLOWERS_ONLY = {
  channelID: '900',
  currentUserID: '1',
  acceptedViewerTypes: ['follower'],
  minFollowLength: 30,
  minSubLength: 0,
};

const followedAgo = (minutes: number): GraphQLAnswers => {
  const followedAt = new Date(Date.now() - minutes * 60_000).toISOString();
  const self = {
    __typename: 'UserSelfConnection',
    follower: { __typename: 'FollowerEdge', followedAt },
    subscriptionBenefit: null,
    subscriptionTenure: null,
  };
  return { RequestToJoinViewerRequirements: { user: { __typename: 'User', id: '900', self } } };
};

it('useRTJViewerRequirements: a follow qualifies once it is old enough, also on a phone that is ahead', async () => {
  const phoneMs = Math.ceil(Date.now() / 1000) * 1000;
  vi.setSystemTime(phoneMs);
  noteServiceTime(new Headers({ Date: new Date(phoneMs - 5 * 60_000).toUTCString() }), phoneMs);
  const { result, asked } = render(useRTJViewerRequirements, FOLLOWERS_ONLY, followedAgo(15));
  expect(result.current).toBeNull();
  await pass(100);
  expect(result.current).toBe('needs_follow_tenure');
  await pass(19 * 60_000);
  expect(result.current).toBe('needs_follow_tenure');
  await pass(60_000);
  expect(result.current).toBe('has_follow_tenure');
  expect(asked).toHaveLength(1);
});

it("useRTJViewerRequirements: without a minimum, a follow qualifies even if the phone's clock is behind", async () => {
  const rules = { ...FOLLOWERS_ONLY, minFollowLength: 0 };
  const { result } = render(useRTJViewerRequirements, rules, followedAgo(-5));
  await pass(100);
  expect(result.current).toBe('has_follow_tenure');
});

it('useRTJViewerRequirements: a failed query allows the request', async () => {
  const { result } = render(useRTJViewerRequirements, FOLLOWERS_ONLY, {
    RequestToJoinViewerRequirements: { errors: [{ message: 'service error' }] },
  });
  await pass(100);
  expect(result.current).toBe('can_request');
});

it('useRTJHeartbeat: beats every 30 s while active, also after a failure', async () => {
  const { asked, rerender } = render(
    useRTJHeartbeat,
    { channelID: '900', active: true },
    { UpdateRTJHeartbeat: { errors: [{ message: 'service error' }] } },
  );
  await pass(29_000);
  expect(asked).toHaveLength(0);
  await pass(32_000);
  expect(asked).toHaveLength(2);
  rerender({ channelID: '900', active: false });
  await pass(60_000);
  expect(asked).toHaveLength(2);
});

it('useStagemateJoin silences the stream before it opens the call', () => {
  const openURL = vi.spyOn(links(), 'openURL');
  const { result } = renderHook(
    () => ({ join: useStagemateJoin(), isPlaying: useTheatreSelector((state) => state.isPlaying) }),
    {
      wrapper: ({ children }) => (
        <TheatreStoreProvider>
          <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
        </TheatreStoreProvider>
      ),
    },
  );
  expect(result.current.isPlaying).toBe(true);
  act(result.current.join);
  expect(result.current.isPlaying).toBe(false);
  expect(openURL).toHaveBeenCalledOnce();
});
