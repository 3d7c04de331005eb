/*
 * Renders the sync component inside a real feed store and reads the store back as text. One test
 * changes the block list through the GraphQL cache, and the other hides and restores channels
 * through the shared hidden list.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { blockUserCacheUpdate, unblockUserCacheUpdate } from '#app/graphql/viewer';
import { hideChannel, unhideChannel } from '#app/screens/shared/hidden-channels';
import { AuthSession } from '#app/session';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { FeedStoreProvider, hiddenChannelId, useFeedSelector } from '../store';
import { createTestDeps } from '../testing/store';
import { FeedBlockedSync } from './blocked-sync';

/**
 * Prints the set in insertion order, joined by commas.
 */
const Blocked = () => [...useFeedSelector(({ blockedUserIds }) => blockedUserIds)].join();

it('FeedBlockedSync follows the block list, and keeps unblocked users hidden', async () => {
  const session = new AuthSession();
  // The component passes the login state to the block list hook, so the session gets a token
  // first.
  session.setToken('token');
  const blockedUsers = [{ __typename: 'User', id: '1' }];
  const { client } = createTestGraphQLClient({
    BlockedUsers: { currentUser: { __typename: 'User', id: 'me', blockedUsers } },
  });
  const { container } = renderWithProviders(
    <FeedStoreProvider viewerKey="me" deps={createTestDeps()}>
      <FeedBlockedSync />
      <Blocked />
    </FeedStoreProvider>,
    { session, graphql: client },
  );
  // The list comes from a query, so its first result arrives after the render.
  await waitFor(() => expect(container.textContent).toBe('1'));
  act(() => {
    unblockUserCacheUpdate(client.cache, '1');
    blockUserCacheUpdate(client.cache, '2');
  });
  // User 1 has left the block list but stays in the feed's set, and user 2 is added behind it.
  await waitFor(() => expect(container.textContent).toBe('1,2'));
});

it('FeedBlockedSync hides the channels that the viewer hides in a category, until Undo', () => {
  const Hidden = () => [...useFeedSelector(({ hiddenItemIds }) => hiddenItemIds)].join();
  const { container } = renderWithProviders(
    <FeedStoreProvider viewerKey="me" deps={createTestDeps()}>
      <FeedBlockedSync />
      <Hidden />
    </FeedStoreProvider>,
  );
  act(() => ['1', '2'].forEach(hideChannel));
  expect(container.textContent).toBe([hiddenChannelId('1'), hiddenChannelId('2')].join());
  // Undo takes out only its own channel, so the other one stays hidden.
  act(() => unhideChannel('1'));
  expect(container.textContent).toBe(hiddenChannelId('2'));
});
