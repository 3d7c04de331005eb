import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { collaborationGroup } from '#app/pubsub';
import { NATIVE_CHANNEL_LIVE_QUERY } from '#app/theatre-session';
import { createTestPush, TestProviders } from '#test/kit';
import type { WorldUser } from '../../../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../../test/kit/service';
import { useCollaborationSheetUsers } from '../use-sheet-users';
import { useCollaboratorGuests, useCollaboratorList } from '.';
import { COLLABORATOR_LIST_QUERY } from './query';

async function watchTamsin() {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const userOf = (login: string) => world.userByLogin(login) as WorldUser;
  const { id, collaboration } = userOf('tamsin');
  const group = collaboration as { id: string; collaborators: object[] };
  const push = createTestPush();
  const { result } = renderHook(
    () => ({
      ...useCollaboratorList(id, true),
      ...useCollaboratorGuests(id, true),
      listed: useCollaborationSheetUsers(id, true),
    }),
    {
      wrapper: ({ children }) => (
        <TestProviders graphql={client} push={push.client}>
          {children}
        </TestProviders>
      ),
    },
  );
  await waitFor(() => expect(result.current.guestCount).toBe(3));
  function send(type: string, statuses: Record<string, string> = {}, groupId = group.id) {
    const users = Object.entries(statuses).map(([login, status]) => ({
      user_id: userOf(login).id,
      login,
      status,
      role: 'GUEST',
    }));
    act(() => push.send(collaborationGroup(id), { type, data: { group_id: groupId, users } }));
  }
  return { result, send, group, userOf, client };
}

it('useCollaboratorList: a push changes the members, and keeps what it lacks of their users', async () => {
  const { result, send } = await watchTamsin();
  const polly = result.current.collaborators[2]?.user;
  send('group-updated', { tamsin: 'ACTIVE', polly_glott: 'INVITED' });
  await waitFor(() => expect(result.current.guests).toHaveLength(2));
  // Somebody who was only invited doesn't stream along yet.
  expect([result.current.guestCount, result.current.listed.length]).toEqual([0, 1]);
  expect(result.current.collaborators[1]?.user).toEqual(polly);
  expect(polly?.description).toBeTruthy();
});

it('useCollaboratorList: a new member is fetched, and stays live and followed', async () => {
  const { result, send, group, userOf } = await watchTamsin();
  group.collaborators.push({ id: 'new', role: 'GUEST', status: 'ACTIVE', user: userOf('juniper') });
  send('group-user-added', { tamsin: 'ACTIVE', juniper: 'ACTIVE' });
  await waitFor(() => expect(result.current.guestCount).toBe(4));
  const juniper = result.current.collaborators[5]?.user;
  expect(juniper?.stream).toBeTruthy();
  expect(juniper?.self?.follower?.followedAt).toBeTruthy();
});

it('useCollaboratorList: a member who joins while the list is being read isn’t missed', async () => {
  const { result, send, group, userOf, client } = await watchTamsin();
  const deliver = holdNextResponse(client);
  const variables = { channelID: userOf('tamsin').id };
  void client.query({ query: COLLABORATOR_LIST_QUERY, variables, fetchPolicy: 'network-only' });
  // The service has read the group before the new member joins.
  await new Promise((resolve) => setTimeout(resolve));
  group.collaborators.push({ id: 'new', role: 'GUEST', status: 'ACTIVE', user: userOf('juniper') });
  send('group-user-added', { tamsin: 'ACTIVE', juniper: 'ACTIVE' });
  await act(() => deliver());
  await waitFor(() => expect(result.current.guestCount).toBe(4));
});

it.each(['group-disbanded', 'group-user-removed'])('useCollaboratorList: %s ends the group', async (type) => {
  const { result, send, userOf, client } = await watchTamsin();
  Object.assign(userOf('tamsin').stream ?? {}, { collaborationViewersCount: 9000 });
  const channel = { query: NATIVE_CHANNEL_LIVE_QUERY, variables: { login: 'tamsin' } };
  const { data } = await client.query(channel);
  expect(data?.channel?.stream?.collaborationViewersCount).toBe(9000);
  send(type);
  await waitFor(() => expect(result.current).toMatchObject({ collaborationID: null, guests: [] }));
  expect(client.readQuery(channel)?.channel?.stream?.collaborationViewersCount).toBeNull();
});

it("useCollaboratorList: another group's message makes it fetch again", async () => {
  const { result, send, group } = await watchTamsin();
  group.collaborators.splice(2);
  send('group-disbanded', {}, 'another');
  await waitFor(() => expect(result.current.guestCount).toBe(1));
});
