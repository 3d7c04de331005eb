import { expect, it } from 'vitest';
import { endUnnamedViewer } from '#app/platform';
import { createTestGraphQLClient } from '#test/kit';
import { requireUser } from '../../../../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../../../test/kit/service';
import { LAST_UNBAN_REQUEST_QUERY, readLastUnbanRequest } from '../unban-requests';
import { cancelUnbanRequest, createUnbanRequest } from './appeal';

it('createUnbanRequest and cancelUnbanRequest have worked although their responses are lost', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const channelID = requireUser(world, 'captain_mundane').id;
  async function withLostResponse<Result>(send: () => Promise<Result>): Promise<Result> {
    const respond = holdNextResponse(client);
    const result = send();
    await respond(new Error('offline'));
    return result;
  }

  const filed = await withLostResponse(() => createUnbanRequest(client, channelID, 'Sorry'));
  expect(filed).toMatchObject({ unbanRequest: { status: 'PENDING' }, error: null });
  const id = filed?.unbanRequest?.id ?? '';
  expect(await withLostResponse(() => cancelUnbanRequest(client, channelID, id))).toBe(true);
});

it('createUnbanRequest has worked although its viewer has left before the response', async () => {
  const filed = { unbanRequest: { id: '1', status: 'PENDING', createdAt: null }, error: null };
  const { client } = createTestGraphQLClient({
    CreateUnbanRequest() {
      endUnnamedViewer();
      return { createUnbanRequest: filed };
    },
  });
  expect(await createUnbanRequest(client, '7', 'Sorry')).toMatchObject(filed);
});

it('createUnbanRequest: the request stays, though the service answers without it for a moment', async () => {
  const self = {
    __typename: 'ChannelSelfEdge',
    id: '8',
    canRequestUnban: true,
    lastUnbanRequest: null,
  };
  const filed = { __typename: 'UnbanRequest', id: '1', status: 'PENDING', createdAt: '2026-03-02T00:00:00Z' };
  const { client } = createTestGraphQLClient({
    LastUnbanRequest: { channel: { __typename: 'Channel', id: '7', self, unbanRequestsSettings: null } },
    CreateUnbanRequest: { createUnbanRequest: { unbanRequest: filed, error: null } },
  });
  await readLastUnbanRequest(client, '7');
  await createUnbanRequest(client, '7', 'Sorry');
  await readLastUnbanRequest(client, '7');
  const known = client.readQuery({ query: LAST_UNBAN_REQUEST_QUERY, variables: { channelID: '7' } });
  expect(known?.channel?.self?.lastUnbanRequest).toMatchObject(filed);
});
