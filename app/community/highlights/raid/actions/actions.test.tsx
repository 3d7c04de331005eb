import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { keepRaid } from '../../../../../service/domains/raids/actions';
import { requireUser } from '../../../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../../test/kit/service';
import { useRaidCreatorActions } from '.';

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
