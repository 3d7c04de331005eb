import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useChannelBadges } from './surface-data';

it('useChannelBadges repeats a failed request', async () => {
  vi.useFakeTimers();
  const badge = { __typename: 'Badge', id: 'b', setID: 'moderator', version: '1', title: 'Moderator' };
  const images = { image1x: '1', image2x: '2', image4x: '4' };
  const answers: object[] = [
    { errors: [{ message: 'busy' }] },
    { badges: [{ ...badge, ...images }], user: { id: '9', primaryColorHex: null, broadcastBadges: [] } },
  ];
  const { result } = renderHookWithProviders(() => useChannelBadges('orla'), {
    graphql: { ChatBadges: () => answers.shift() as never },
  });
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect([...result.current.badgeRegistry.keys()]).toEqual(['moderator/1']);
});
