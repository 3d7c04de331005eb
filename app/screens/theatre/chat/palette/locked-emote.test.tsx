import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient, createTestPlatform, renderWithProviders } from '#test/kit';
import { LockedEmote } from './locked-emote';

const requireLogin = vi.hoisted(() => vi.fn());
const subscribe = vi.hoisted(() => ({ canSubscribe: true, canBuyNextTier: true }));
vi.mock('#app/theatre-session', async (original) => ({
  ...(await original<object>()),
  useChannel: () => ({ id: '7', displayName: 'Orla', isLive: true, viewer: {}, requireLogin }),
  useChatHandle: () => ({}),
  useTheatreSubscribe: () => subscribe,
}));
vi.mock('../room', () => ({ useEmoteRender: () => ({}) }));
vi.mock('../input-data', () => ({
  useChatInputData: (select: (data: object) => unknown) =>
    select({
      emoteOffers: [
        { kind: 'subscribe', tier: '1000', emotes: [{ id: 'cap', token: 'orlaCap', setName: 'Orla' }] },
        { kind: 'subscribe', tier: '3000', emotes: [{ id: 'gold', token: 'orlaGold', setName: 'Orla' }] },
        {
          kind: 'follow',
          emotes: ['Bow', 'Wave'].map((name) => ({ id: name, token: `orla${name}`, setName: 'Orla' })),
        },
      ],
      cheerMinimums: {},
    }),
}));

it('LockedEmote tracks a follow attempt from the picker, and sends a signed-out viewer to the login', () => {
  const { platform, events } = createTestPlatform();
  const { client, asked } = createTestGraphQLClient({});
  renderWithProviders(<LockedEmote emoteId="Wave" onBack={noop} onOpenKeyboard={noop} />, {
    platform,
    graphql: client,
  });
  screen.getByRole('heading', { name: 'orlaWave' });
  fireEvent.click(screen.getByTestId('emote-unlock-view-action'));
  expect(events).toMatchObject([
    { event: 'follow_attempt', properties: { src: 'emote_picker', channel_id: '7', channel_state: 'live' } },
  ]);
  expect(requireLogin).toHaveBeenCalledOnce();
  expect(asked).toEqual([]);
});

it.each([
  ['cap', true],
  ['gold', false],
])('LockedEmote leads to no subscription that the store doesn’t sell: %s %s', (emoteId, isOffered) => {
  renderWithProviders(<LockedEmote emoteId={emoteId} onBack={noop} onOpenKeyboard={noop} />);
  expect(screen.queryByTestId('emote-unlock-view-action') !== null).toBe(isOffered);
});

it('LockedEmote leads a subscriber who can’t upgrade to no higher tier', () => {
  subscribe.canBuyNextTier = false;
  renderWithProviders(<LockedEmote emoteId="cap" onBack={noop} onOpenKeyboard={noop} />);
  screen.getByRole('heading', { name: 'orlaCap' });
  expect(screen.queryByTestId('emote-unlock-view-action')).toBeNull();
});
