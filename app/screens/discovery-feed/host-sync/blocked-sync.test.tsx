import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { AuthSession } from '#app/session';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { FeedStoreProvider, useFeedSelector } from '../store';
import { createTestDeps } from '../testing/store';
import { FeedBlockedSync } from './blocked-sync';

const Blocked = () => [...useFeedSelector(({ blockedUserIds }) => blockedUserIds)].join();

it('FeedBlockedSync refetches once for a burst of host changes, and keeps unblocked users hidden', async () => {
  const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: {} });
  const session = new AuthSession();
  session.setToken('token');
  let requests = 0;
  const BlockedUsers = () => ({
    currentUser: {
      __typename: 'User',
      id: 'me',
      blockedUsers: [{ __typename: 'User', id: `${++requests}` }],
    },
  });
  const { container } = renderWithProviders(
    <FeedStoreProvider viewerKey="me" deps={createTestDeps()}>
      <FeedBlockedSync />
      <Blocked />
    </FeedStoreProvider>,
    { session, graphql: { BlockedUsers } },
  );
  await waitFor(() => expect(container.textContent).toBe('1'));
  for (let count = 0; count < 3; count++) host.emit(HOST_EVENTS.blockedUsersChanged);
  await waitFor(() => expect(container.textContent).toBe('1,2'));
  expect(requests).toBe(2);
});
