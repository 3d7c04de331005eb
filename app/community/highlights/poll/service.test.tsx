import { render, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { channelPoll } from '#app/pubsub';
import { createTestGraphQLClient, createTestPush, TestProviders } from '#test/kit';
import { HighlightStackProvider, useHighlightSelector } from '../store';
import { ChannelPollHighlightService } from './service';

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

async function setUp() {
  let viewablePoll = openPoll('first');
  const { client } = createTestGraphQLClient({
    GetViewablePoll: () => ({ user: { __typename: 'User', id: '900', viewablePoll } }),
  });
  const push = createTestPush();
  let ids: string[] = [];
  function Cards() {
    ids = useHighlightSelector((state) => state.highlights).map(({ id }) => id);
    return null;
  }
  const theatre = (isLive: boolean) => (
    <TestProviders graphql={client} push={push.client}>
      <HighlightStackProvider>
        <ChannelPollHighlightService
          channelId="900"
          channelLogin="orla"
          currentUserID={undefined}
          isLive={isLive}
          isPortrait
          bar={null}
        />
        <Cards />
      </HighlightStackProvider>
    </TestProviders>
  );
  const { rerender } = render(theatre(true));
  const shows = (...expected: string[]) => waitFor(() => expect(ids).toEqual(expected));
  await shows('channel-poll-first');
  return {
    shows,
    replacePoll(id: string) {
      viewablePoll = openPoll(id);
    },
    reconnect() {
      for (const status of ['subscribed', 'lost', 'subscribed']) push.setStatus(channelPoll('900'), status);
    },
    setLive: (isLive: boolean) => rerender(theatre(isLive)),
  };
}

it('ChannelPollHighlightService shows the poll that replaced an open one during a gap', async () => {
  const { shows, replacePoll, reconnect } = await setUp();
  replacePoll('next');
  reconnect();
  await shows('channel-poll-next');
});

it('ChannelPollHighlightService: an open poll leaves with its stream, and the next stream has its own', async () => {
  const { shows, replacePoll, setLive } = await setUp();
  setLive(false);
  await shows();
  replacePoll('next');
  setLive(true);
  await shows('channel-poll-next');
});
