/*
 * Tests when EmoteCard offers its subscribe button, which depends on the viewer's subscription, on
 * the store's country and on the channel where the emote was tapped. Each test answers the card's
 * query from answerFor and then looks for the button by its test ID.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, createTestPlatform, installFakeHost, renderWithProviders } from '#test/kit';
import { EmoteCard } from './emote-card';

/**
 * The tier goes into both the emote and its subscription summary, so the two agree. A null
 * `subscribedTier` stands for a viewer without a subscription.
 */
const answerFor = (subscribedTier: string | null, tier = 'TIER_1') => ({
  emote: {
    __typename: 'Emote',
    id: 'e1',
    setID: '1',
    token: 'orlaHi',
    type: 'SUBSCRIPTIONS',
    subscriptionTier: tier,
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
        tier,
        emotes: [],
        self: { __typename: 'EmoteSubscriptionSummarySelfConnection', subscribedTier },
      },
    ],
    zibsBadgeTierSummary: null,
  },
});

const context = {
  emoteID: 'e1',
  chatChannel: 'orla',
  chatChannelID: '900',
  referrerUserID: '2',
  msgID: 'm1',
};

it('EmoteCard stops offering a subscription that the viewer has bought since the last time', async () => {
  let subscribedTier: string | null = null;
  // The resolver reads the variable at each request, so changing it later changes the next answer.
  // Both openings share this client and with it the cache.
  const { client } = createTestGraphQLClient({ ChatEmoteCard: () => answerFor(subscribedTier) });
  const open = () =>
    renderWithProviders(<EmoteCard context={context} token="orlaHi" handlers={{ subscribe: vi.fn() }} />, {
      graphql: client,
    });
  const { unmount } = open();
  await screen.findByTestId('emote-card-subscribe');
  unmount();

  subscribedTier = 'TIER_1';
  open();
  // The lookup is synchronous on purpose: the cached answer must fill the card at once. The button
  // goes only when the second answer arrives, hence the wait below.
  screen.getByText('Tier 1 Sub Emote (Orla)');
  await waitFor(() => expect(screen.queryByTestId('emote-card-subscribe')).toBeNull());
});

it.each([
  ['DE', false],
  ['US', true],
])('EmoteCard offers a higher tier only where it is for sale: %s %s', async (countryCode, isOffered) => {
  const getAppStoreCountryCode = vi.fn(async () => ({ countryCode }));
  installFakeHost({ VexoraRNInAppPurchase: { getAppStoreCountryCode } });
  renderWithProviders(<EmoteCard context={context} token="orlaHi" handlers={{ subscribe: vi.fn() }} />, {
    graphql: createTestGraphQLClient({ ChatEmoteCard: () => answerFor(null, 'TIER_3') }).client,
    platform: createTestPlatform({ flags: { pemmaro_t2t3_subs: 'treatment' } }).platform,
  });
  await screen.findByText('Tier 3 Sub Emote (Orla)');
  await waitFor(() => expect(getAppStoreCountryCode).toHaveBeenCalled());
  // Lets the country's promise settle and the card render again. Without this, the case that
  // expects no button could pass before the country is known.
  await act(async () => {});
  await waitFor(() => expect(screen.queryByTestId('emote-card-subscribe') !== null).toBe(isOffered));
});

it.each([
  ['900', false],
  // The button opens the other channel's profile.
  ['901', true],
])(
  'EmoteCard for a subscriber of %s who can’t upgrade there: offers the tier %s',
  async (chatChannelID, isOffered) => {
    // The emote's owner is channel 900. In that chat `canBuyNextTier={false}` applies and hides
    // the button; from chat 901 the emote belongs to another channel, so the button stays.
    renderWithProviders(
      <EmoteCard
        context={{ ...context, chatChannelID }}
        token="orlaHi"
        handlers={{ subscribe: vi.fn() }}
        canBuyNextTier={false}
      />,
      { graphql: createTestGraphQLClient({ ChatEmoteCard: () => answerFor(null) }).client },
    );
    await screen.findByText('Tier 1 Sub Emote (Orla)');
    expect(screen.queryByTestId('emote-card-subscribe') !== null).toBe(isOffered);
  },
);
