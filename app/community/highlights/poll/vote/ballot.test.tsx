import { screen } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { CHANNEL, renderWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { PollBallot } from './ballot';

it.each([
  ['pay for another vote', 100, 'highlight-channel-poll-cp-vote'],
  ['not pay for another vote', 5000, 'highlight-channel-poll-vote'],
])('PollBallot: larger text leaves one button to who has voted and can %s', async (_, cost, testID) => {
  // A common phone, and the first step of its text size.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 360, height: 800, scale: 3, fontScale: 1.15 });
  const payload = {
    status: 'ACTIVE',
    channelLogin: CHANNEL.login,
    cpVotingEnabled: true,
    cpVoteCost: cost,
  } as never;
  const vote = {
    counts: { choices: [], totalVotes: 0 },
    isOpen: true,
    hasVoted: true,
    canVote: true,
    pendingSpend: 0,
  } as never;
  const { client } = createServiceGraphQLClient({ viewer: 'me' });
  renderWithProviders(<PollBallot payload={payload} vote={vote} />, { graphql: client });
  await screen.findByText('840');
  expect(screen.getAllByRole('button').map(({ dataset }) => dataset.testid)).toEqual([testID]);
});
