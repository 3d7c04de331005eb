/*
 * Runs one scenario from two places that open the same panel, and sends the gift while the panel
 * is open.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it.each([
  ['in a theatre', '/theatre/orla', 'support-subscribe'],
  ['on a profile', '/channel/orla', 'channel-profile-subscribe-button'],
])(
  'Support panel %s: a gift that arrives while it is open shows above the prices, with what paying would do',
  async (_place, path, opener) => {
    const page = await app.openAs('me', path);
    await page.getByTestId(opener).click();
    await page.getByTestId('subscription-card-1').waitFor();
    // No status may show yet, so the one below can come only from the gift.
    expect(await page.getByTestId('subscription-status').count()).toBe(0);
    app.service.control('gift-sub', { channel: 'orla' });
    await page
      .getByTestId('subscription-status')
      .getByText('You have a gifted Tier 1 subscription')
      .waitFor();
    await page.getByTestId('upgrade-disclosure').getByText('takes over from your gift').waitFor();
    // Takes the gift away again, since the second case starts without a subscription.
    app.service.control('subscription', { channel: 'orla', tier: null });
  },
);
