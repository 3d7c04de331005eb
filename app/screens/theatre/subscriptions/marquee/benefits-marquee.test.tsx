/*
 * Runs the whole marquee against a fake platform, canned GraphQL responses and fake timers. Most
 * checks read the page names in the tracked events, which show both which pages came up and in
 * what order. The last one looks for the GIF page itself.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANIMATION_ENGINE_FLAG } from '#app/components';
import { createTestPlatform, installFakeHost, renderWithProviders } from '#test/kit';
import { BenefitsMarquee } from './benefits-marquee';

const CHANNEL = {
  user: {
    __typename: 'User',
    id: '1',
    displayName: 'Orla',
    profileImageURL: null,
    primaryColorHex: null,
    broadcastBadges: [],
    subscriptionProducts: [],
  },
};

beforeEach(() => void vi.useFakeTimers());

/**
 * The async variant also lets promises settle between timers, and act applies the state updates
 * that follow.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const marquee = (tier: 1 | 2) => <BenefitsMarquee channelId="1" commerceSessionId="s" selectedTier={tier} />;

/**
 * The engine flag decides whether there is motion at all; the first 100 ms let the response
 * arrive.
 */
async function mount(engine: string, response: Record<string, unknown> = CHANNEL) {
  const { platform, events, errors } = createTestPlatform({ flags: { [ANIMATION_ENGINE_FLAG]: engine } });
  const view = renderWithProviders(marquee(1), {
    platform,
    graphql: { GetSubscriptionBenefitsMarquee: response },
  });
  await wait(100);
  // Events without a page name map to an empty array and so drop out.
  const seen = () => events.flatMap(({ properties }) => properties?.marquee_page_name ?? []);
  return { ...view, seen, errors };
}

it('BenefitsMarquee: turns through its pages and reports each once', async () => {
  const { seen } = await mount('built-in');
  // Six waits for four pages leave room to come round again, yet no name may appear twice.
  for (let turn = 0; turn < 6; turn++) await wait(4500);
  expect(seen()).toEqual(['tier_1', 'sub_badges', 'ad_free', 'channel_support']);
});

it('BenefitsMarquee: stays on a picked page, until another tier shows its own', async () => {
  const { seen, rerender } = await mount('built-in');
  // The third page is ad_free. Its pick skips sub_badges, and the five seconds after it must add
  // nothing.
  fireEvent.click(screen.getByRole('button', { name: 'Benefit 3 of 4' }));
  await wait(5000);
  rerender(marquee(2));
  expect(seen()).toEqual(['tier_1', 'ad_free', 'tier_2']);
});

it("BenefitsMarquee: without motion the pages don't turn", async () => {
  const { seen } = await mount('none');
  await wait(5000);
  expect(seen()).toEqual(['tier_1']);
});

// Without channel data the tier and support pages are missing, so the strip opens on sub_badges.
it('BenefitsMarquee: after a failed request, reports it once and shows the general pages', async () => {
  const { seen, errors } = await mount('built-in', { errors: [{ message: 'failed' }] });
  await wait(4500);
  expect(seen()).toEqual(['sub_badges', 'ad_free']);
  expect(errors).toHaveLength(1);
});

const GIF_CONFIG = {
  __typename: 'GifPickerConfig',
  isEnabled: true,
  isAllowlisted: null,
  apiKey: null,
  contentRating: null,
};

// Flags and product are the same in both cases, so the store country alone makes the difference.
it.each([
  ['DE', 0],
  ['US', 1],
])(
  'BenefitsMarquee: names the tier with GIFs only where it is for sale: %s %i',
  async (countryCode, pages) => {
    installFakeHost({ VexoraRNInAppPurchase: { getAppStoreCountryCode: async () => ({ countryCode }) } });
    const subscriptionProducts = [
      { __typename: 'SubscriptionProduct', id: 't2', tier: '2000', hasGifs: true },
    ];
    const user = { ...CHANNEL.user, subscriptionProducts };
    renderWithProviders(marquee(1), {
      platform: createTestPlatform({ flags: { pemmaro_t2t3_subs: 'treatment', 'pemmaro-gif-picker': true } })
        .platform,
      graphql: {
        GetSubscriptionBenefitsMarquee: { user },
        GifPickerConfig: { gifPickerConfig: GIF_CONFIG, user },
      },
    });
    await wait(100);
    // Throws if the pager is absent, so the zero expected for DE can't come from a marquee that
    // never rendered.
    screen.getByTestId('benefits-marquee-pager');
    expect(screen.queryAllByTestId('marquee-gifs-page')).toHaveLength(pages);
  },
);
