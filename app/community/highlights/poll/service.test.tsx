import { renderHook, waitFor } from '@testing-library/react';
import type { ComponentProps, ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import type { ChannelPollService } from '#app/pubsub';
import { createTestGraphQLClient, TestProviders } from '#test/kit';
import { HighlightStackProvider, useHighlightSelector } from '../store';
import { ChannelPollHighlightService } from './service';

const topic = vi.hoisted(() => ({ listener: null as ComponentProps<typeof ChannelPollService> | null }));

vi.mock('#app/pubsub', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  ChannelPollService(props: ComponentProps<typeof ChannelPollService>) {
    topic.listener = props;
    return null;
  },
}));

const openPoll = (id: string) => ({
  __typename: 'Poll',
  id,
  title: 'Where to?',
  status: 'ACTIVE',
  totalVotes: 0,
  totalVoters: 0,
  durationSeconds: 60,
  remainingDurationMilliseconds: 30_000,
  startedAt: null,
  choices: [],
  settings: null,
  topCommunityPointsContributor: null,
  self: null,
});

it.each([
  ['replaced', openPoll('next'), ['channel-poll-next']],
  ['archived', null, []],
])('ChannelPollHighlightService catches up with a poll %s during a gap', async (_, next, expected) => {
  let viewablePoll: object | null = openPoll('first');
  const { client } = createTestGraphQLClient({
    GetViewablePoll: () => ({ user: { __typename: 'User', id: '900', viewablePoll } }),
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TestProviders graphql={client}>
      <HighlightStackProvider>
        <ChannelPollHighlightService
          channelId="900"
          channelLogin="orla"
          currentUserID={undefined}
          isLive
          isPortrait
        />
        {children}
      </HighlightStackProvider>
    </TestProviders>
  );
  const { result } = renderHook(() => useHighlightSelector((state) => state.highlights), { wrapper });
  const ids = () => result.current.map(({ id }) => id);
  await waitFor(() => expect(ids()).toEqual(['channel-poll-first']));

  viewablePoll = next;
  // Outside `act`, which would hold the render back until the refetch has been handled.
  topic.listener?.onTopicResubscribed?.(5000);
  await waitFor(() => expect(ids()).toEqual(expected));
});
