/*
 * Checks that the badge and cheermote hooks still fill their maps when the server reports errors.
 * One test gets an error and then good data, the other gets data and an error in a single answer.
 * Timers are faked, so the answers' delays pass only as a test advances the clock.
 */
import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useChannelBadges, useChannelCheermotes } from './surface-data';

it('useChannelBadges repeats a failed request', async () => {
  vi.useFakeTimers();
  const badge = { __typename: 'Badge', id: 'b', setID: 'moderator', version: '1', title: 'Moderator' };
  const images = { image1x: '1', image2x: '2', image4x: '4' };
  // Each request shifts one answer off this list: the first gets only an error, the second the
  // badges.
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

it('useChannelCheermotes knows the cheermotes while the balance in the same answer fails', async () => {
  vi.useFakeTimers();
  const cheermote = { __typename: 'Cheermote', id: 'c', prefix: 'Cheer', type: 'DEFAULT', tiers: [] };
  const group = { __typename: 'CheermoteGroup', templateURL: null, nodes: [cheermote] };
  const data = {
    cheerConfig: { __typename: 'CheerConfig', groups: [group], displayConfig: null },
    channel: null,
    currentUser: { __typename: 'User', id: '1', zibsBalance: null },
  };
  // The path names the null field in `data`. Under Apollo's default error policy the data would be
  // dropped with it, and the map would stay empty.
  const errors = [{ message: 'service error', path: ['currentUser', 'zibsBalance'] }];
  const { result } = renderHookWithProviders(() => useChannelCheermotes('orla'), {
    graphql: { ChatCheermotes: { data, errors } },
  });
  await act(() => vi.advanceTimersByTimeAsync(1000));
  // The prefix "Cheer" is stored in lower case.
  expect([...result.current.keys()]).toEqual(['cheer']);
});
