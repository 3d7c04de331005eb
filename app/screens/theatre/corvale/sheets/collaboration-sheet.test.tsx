import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { buildFollowOptimisticResponse } from '#app/follow';
import {
  type Channel,
  ChannelProvider,
  TheatreStoreProvider,
  useTheatreSelector,
} from '#app/theatre-session';
import { createTestGraphQLClient, createTestPlatform, type GraphQLAnswers } from '#test/kit';
import { renderScreen } from '../../../../../test/kit/navigation';
import { useCorvaleCollaboration } from '../collaboration';
import { CorvaleCollaborationDiscoverySheet } from './collaboration-sheet';

vi.mock('../../sheets', () => ({ useOpenChannel: () => vi.fn() }));

const guest = (id: string, isFollowed: boolean) => ({
  __typename: 'Collaborator',
  id: `group-${id}`,
  role: 'GUEST',
  status: 'ACTIVE',
  user: {
    __typename: 'User',
    id,
    login: id,
    displayName: id,
    profileImageURL: null,
    primaryColorHex: null,
    description: null,
    stream: null,
    self: {
      __typename: 'UserSelfConnection',
      canFollow: true,
      follower: isFollowed ? { __typename: 'FollowerEdge', followedAt: '2024-01-01T00:00:00Z' } : null,
    },
  },
});

/** Opens the sheet once there are guests, as the identity band does. */
function Opener(): null {
  const { hasCollaboration } = useCorvaleCollaboration('host', true);
  const setOpen = useTheatreSelector((state) => state.setCollaborationOpen);
  useEffect(() => setOpen(hasCollaboration), [setOpen, hasCollaboration]);
  return null;
}

async function openSheet(answers: GraphQLAnswers) {
  const collaborators = [guest('ann', false), guest('bob', false), guest('cy', true)];
  const { client, asked } = createTestGraphQLClient({
    CollaboratorListQuery: {
      channel: {
        __typename: 'Channel',
        id: 'host',
        collaboration: { __typename: 'Collaboration', id: 'group', collaborators },
      },
    },
    FollowNotifications: { user: null },
    ...answers,
  });
  const Theatre = () => (
    <TheatreStoreProvider>
      <ChannelProvider value={{ id: 'host', login: 'host', isLive: true, viewer: {} } as Channel}>
        <CorvaleCollaborationDiscoverySheet />
        <Opener />
      </ChannelProvider>
    </TheatreStoreProvider>
  );
  const { platform } = createTestPlatform({ session: { isLoggedIn: true } });
  renderScreen(Theatre, { name: 'Theatre' }, { platform, graphql: client });
  await screen.findByText('ann');
  return { follows: () => asked.filter(({ operationName }) => operationName === 'FollowUser') };
}

const button = (login: string) => screen.getByTestId(`collaborator-${login}-follow`);
const labels = () => ['ann', 'bob', 'cy'].map((login) => button(login).textContent);

it('CorvaleCollaborationDiscoverySheet follows every guest once, and names the one that failed', async () => {
  const { follows } = await openSheet({
    FollowUser: ({ input }: { input: { targetID: string } }) =>
      input.targetID === 'ann' ? buildFollowOptimisticResponse('ann') : { followUser: null },
  });
  const followAll = screen.getByText('Follow All');
  act(() => {
    followAll.click();
    followAll.click();
  });
  await screen.findByText('Something went wrong following bob.');
  await waitFor(() => expect(labels()).toEqual(['Following', 'Follow', 'Unfollow']));
  expect(follows()).toHaveLength(2);
});

it('CorvaleCollaborationDiscoverySheet undoes an unfollow that is answered without a payload', async () => {
  await openSheet({ UnfollowUser: { unfollowUser: null } });
  fireEvent.click(button('cy'));
  await waitFor(() => expect(button('cy').textContent).toBe('Follow'));
  await screen.findByText('Something went wrong unfollowing cy.');
  expect(button('cy').textContent).toBe('Unfollow');
});
