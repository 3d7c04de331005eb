import { screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { EmoteCard } from './emote-card';

const answerFor = (subscribedTier: string | null) => ({
  emote: {
    __typename: 'Emote',
    id: 'e1',
    setID: '1',
    token: 'orlaHi',
    type: 'SUBSCRIPTIONS',
    subscriptionTier: 'TIER_1',
    owner: {
      __typename: 'User',
      id: '900',
      login: 'orla',
      displayName: 'Orla',
      profileImageURL: null,
      stream: null,
      self: null,
      subscriptionProducts: [],
      channel: null,
    },
    subscriptionSummaries: [
      {
        __typename: 'EmoteSubscriptionSummary',
        tier: 'TIER_1',
        emotes: [],
        self: { __typename: 'EmoteSubscriptionSummarySelfConnection', subscribedTier },
      },
    ],
    zibsBadgeTierSummary: null,
  },
});

it('EmoteCard stops offering a subscription that the viewer has bought since the last time', async () => {
  let subscribedTier: string | null = null;
  const { client } = createTestGraphQLClient({ ChatEmoteCard: () => answerFor(subscribedTier) });
  const context = {
    emoteID: 'e1',
    chatChannel: 'orla',
    chatChannelID: '900',
    referrerUserID: '2',
    msgID: 'm1',
  };
  const open = () =>
    renderWithProviders(<EmoteCard context={context} token="orlaHi" handlers={{ subscribe: vi.fn() }} />, {
      graphql: client,
    });
  const { unmount } = open();
  await screen.findByTestId('emote-card-subscribe');
  unmount();

  subscribedTier = 'TIER_1';
  open();
  screen.getByText('Tier 1 Sub Emote (Orla)');
  await waitFor(() => expect(screen.queryByTestId('emote-card-subscribe')).toBeNull());
});
