import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { useChannelProfileWatchStreakData } from './use-watch-streak';

it('useChannelProfileWatchStreakData finds the streak that is suspended in this channel, and no other one', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const idOf = (login: string) => world.userByLogin(login)?.id ?? '';
  const { platform } = createTestPlatform({ session: { userId: idOf('me') } });
  const { result } = renderHookWithProviders(
    () => ['sable', 'orla'].map((login) => useChannelProfileWatchStreakData(idOf(login))),
    { platform, graphql: client },
  );
  await waitFor(() =>
    expect(result.current[0]).toMatchObject({ streakValue: 5, expiration: expect.any(Number) }),
  );
  expect(result.current[1]).toMatchObject({ streakValue: 0, expiration: null });
});
