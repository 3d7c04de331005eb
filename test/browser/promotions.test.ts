/*
 * Runs promotion tests in a browser against a service that each test steers through
 * `app.service.control`. Flags and failing answers are set before the page opens, so that its
 * first requests already meet them, while events are pushed only once `waitForListener` has seen
 * the page listen. The page is then read by test id: discounts must come and go, a streak must
 * show on the stage and in chat, and failed requests must leave a plain button that still sells.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

it('Promotions: a pushed discount shows on Subscribe and in the banner, sells, and goes at its end', async () => {
  app.service.control('set-flags', { pemmaro_promo_banners: 'treatment' });
  const page = await app.openAs('me', '/?channel=orla');
  const banner = page.getByTestId('promo-banner');
  const subscribe = page.getByTestId('support-subscribe');
  await banner.getByText('20% off 10 gift subs').waitFor();
  await app.waitForListener('user-promotion-activation');

  app.service.control('play', { event: 'promotion', channel: 'orla' });
  await subscribe.getByText('15%').waitFor();
  // The card that this opens shows $5.52, which is the plain $6.49 less 15%.
  await banner.getByText('15% off a sub').click();
  await page.getByTestId('subscription-card-1').getByText('$5.52').first().waitFor();
  await page.getByTestId('support-panel-close').click();

  app.service.control('promotion', { percent: 40 });
  await subscribe.getByText('40%').waitFor();
  app.service.control('promotion', { percent: 40, seconds: 5 });
  // The whole text is compared, so a percentage that outlives its five seconds fails here.
  await expect.poll(() => subscribe.textContent()).toBe('Subscribe');
  const impressions = app.service.control('records', {
    kind: 'analytics',
    name: 'commerce_promotion_banner_impression',
  });
  expect(JSON.stringify(impressions)).not.toContain('CHAMBER_FPSO');
});

it('Promotions: shows a reached streak as a card on the Corvale stage, and echoes it in chat', async () => {
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/juniper?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  await app.waitForListener('user-private-callouts');
  app.service.control('streak', { channel: 'juniper', event: 'milestone' });
  await page.getByTestId('corvale-watch-streak-milestone-bonus').waitFor();
  // The chat line is awaited after the card is closed, so it has to show without the card.
  await page.getByTestId('corvale-watch-streak-milestone-close').click();
  await page.getByTestId('corvale-inline-callout-line').getByText('Only visible to you').waitFor();
});

it('Promotions: sells at the plain price while the promotion and subscriber requests fail', async () => {
  app.service.control('set-flags', { pemmaro_promo_banners: 'treatment' });
  for (const operation of ['TargetedPromoOffer', 'TheatreSubscriberContext']) {
    // Five failures for each operation, so that a few retries meet the error as well.
    app.service.control('next-answer', { operation, error: 'service error', times: 5 });
  }
  const page = await app.openAs('me', '/theatre/orla');
  await app.waitForListener('user-promotion-activation');
  const subscribe = page.getByTestId('support-subscribe');
  await subscribe.click();
  await page.getByTestId('subscription-card-1').waitFor();
  await expect.poll(() => subscribe.textContent()).toBe('Subscribe');
});
