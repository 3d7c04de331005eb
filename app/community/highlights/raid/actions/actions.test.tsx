import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import { keepRaid } from '../../../../../service/domains/raids/actions';
import { requireUser } from '../../../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../../test/kit/service';
import { useRaidCreatorActions, useRaidParticipation } from '.';

it.each(['cancel', 'go'] as const)(
  'useRaidCreatorActions: %s whose response is lost has worked',
  async (action) => {
    const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
    const [source, target] = [requireUser(world, 'orla'), requireUser(world, 'pax')];
    keepRaid(world, { id: 'raid', creator: source, source, target, viewers: 5 } as never);
    const ids = { raidID: 'raid', sourceChannelID: source.id, targetChannelID: target.id };
    const { result } = renderHookWithProviders(() => useRaidCreatorActions(ids as never, 0), {
      graphql: client,
    });
    const respond = holdNextResponse(client);
    const outcome = result.current[action]();
    await act(() => respond(new Error('offline')));
    await waitFor(async () => expect(await outcome).toBe(true));
  },
);

const DOWN = { errors: [{ message: 'down' }] };

it.each([
  ['if both fail, the viewer is still in the raid', DOWN, true],
  ['if only Join fails, the viewer has left', { leaveRaid: { raidID: 'raid' } }, false],
])('useRaidParticipation, for Leave and a quick Join after it: %s', async (_name, left, isJoined) => {
  let answer = noop;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  const ids = { raidID: 'raid', creatorID: '9', sourceChannelID: '2', targetChannelID: '3' };
  const raid = { ...ids, targetDisplayName: 'Juniper' };
  const { result } = renderHookWithProviders(() => useRaidParticipation(raid), {
    platform: createTestPlatform({ session: { isLoggedIn: true } }).platform,
    graphql: { LeaveRaid: () => answered.then(() => left), JoinRaid: DOWN },
  });
  const taps = [result.current.toggle()];
  await waitFor(() => expect(result.current.isJoined).toBe(false));
  taps.push(result.current.toggle());
  answer();
  await act(async () => void (await Promise.all(taps)));
  expect(result.current.isJoined).toBe(isJoined);
});

it('useRaidParticipation: whoever leaves while the raid is going stays, though it is over for the service', async () => {
  const ids = { raidID: 'raid', creatorID: '9', sourceChannelID: '2', targetChannelID: '3' };
  const raid = { ...ids, targetDisplayName: 'Juniper', isGoing: true };
  const { result } = renderHookWithProviders(() => useRaidParticipation(raid), {
    platform: createTestPlatform({ session: { isLoggedIn: true } }).platform,
    graphql: { LeaveRaid: { leaveRaid: null } },
  });
  await act(() => result.current.toggle());
  expect(result.current.isJoined).toBe(false);
});
