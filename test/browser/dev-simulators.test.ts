/*
 * Uses the developer tools of the built app to fake events, ads, banners and a resub, and checks
 * that the interface reacts as it would to real ones. `openTab` reaches a tool through the
 * watermark, so the flag for it is set before the tests run. `fire` pushes a theatre event and
 * closes the panel again, which frees the page below for the steps that follow. What reached the
 * service is read from `records` or from the page's own requests.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { SIZES } from './browser';
import { skipCorvaleFirstRun } from './first-run-seen';
import { expectPlaying } from './playing';

const app = withApp();
// The built page is a release build: the tools need their flag, and the Zelvane simulator stays off.
beforeAll(() => void app.service.control('set-flags', { 'pemmaro-watermark': true }));

const records = (kind: string, name: string) => app.service.control('records', { kind, name }) as unknown[];

async function openTab(page: Page, tab: string): Promise<void> {
  // More than one watermark can be in the DOM, so the visible one is picked. A click on a locator
  // that matches several elements would fail.
  await page.getByTestId('pemmaro-watermark').filter({ visible: true }).click();
  await page.getByTestId(`devtools-tab-${tab}`).click();
}

async function closePanel(page: Page): Promise<void> {
  await page.getByTestId('devtools-close').click();
  await page.getByTestId('devtools-panel').waitFor({ state: 'detached' });
}

/**
 * Repeats the push until the status names the events bar among the receivers. Each try fires
 * another event, so more than one may have been pushed by the time this returns.
 */
async function fire(page: Page, type: string): Promise<void> {
  await openTab(page, 'theatre-events');
  const simulator = 'dev-tools-theatre-event-simulator';
  async function push(): Promise<string | null> {
    await page.getByTestId(`${simulator}-${type}`).click();
    return page.getByTestId(`${simulator}-status`).textContent();
  }
  // The events bar may mount after the panel has opened.
  await expect.poll(push).toMatch(/^Pushed ".+" → .*Events Bar ✓$/);
  await closePanel(page);
}

async function chooseInDeveloperMenu(page: Page, name: string): Promise<void> {
  await page.keyboard.press('F2');
  await page
    .getByRole('dialog', { name: 'Developer menu' })
    .getByRole('button', { name, exact: true })
    .click();
}

it("Simulators: a stake in a prediction isn't sent to the service, and the developer menu plays events", async () => {
  const page = await app.openAs('me', '/?channel=orla');
  const sent: string[] = [];
  // Collects request bodies from here on, with an empty string for a request that has none, so
  // that `includes` can be used on all of them.
  page.on('request', (request) => void sent.push(request.postData() ?? ''));
  await fire(page, 'prediction');
  await page.getByTestId('highlight-community-prediction-open').click();
  await page.getByTestId('prediction-quick-0').click();
  // Waits until the stake has been taken before the requests are searched. Right after the click
  // the list would lack `MakePrediction` in any case.
  await page.getByTestId('prediction-quick-1').waitFor({ state: 'detached' });
  expect(sent.filter((body) => body.includes('MakePrediction'))).toEqual([]);

  await chooseInDeveloperMenu(page, 'chat-prompt-paged');
  await page.getByText('The zelvane is leaving').first().waitFor();
});

it('Simulators: a poll takes a vote from the Corvale bar, and the first run shows again after its reset', async () => {
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/?channel=juniper`);
  await fire(page, 'poll');
  // The poll may show as a full pill or collapsed, and the pushes may have left several, so the
  // pattern takes either form and the first match.
  await page
    .getByTestId(/^events-bar-(pill|collapsed)-channel-poll-debug/)
    .first()
    .click();
  const sheet = page.getByTestId('events-bar-sheet');
  await sheet.getByTestId('events-bar-poll-choice-choice-1').click();
  await sheet.getByRole('button', { name: 'Vote', exact: true }).click();
  await sheet.getByText('(41)').waitFor();

  // Introductions wait for an open poll.
  await page.reload();

  await openTab(page, 'commerce');
  await page.getByTestId('dev-tools-commerce-reset-corvale').click();
  // The introduction is there to be dismissed although `skipCorvaleFirstRun` had dealt with it,
  // which shows that the reset worked.
  await page.getByTestId('corvale-ftue-dismiss').click();
  await page.getByTestId('corvale-chat-height-mark').waitFor();
});

it("Simulators: forces test ads for the open theatre's channel, and says why one got no fill", async () => {
  const page = await app.openAs('me', '/?channel=marlow');
  await expectPlaying(page.getByTestId('theatre-video').locator('video'));
  await openTab(page, 'ads');
  // The fault isn't lifted between the two requests, yet the second one is filled, so it holds for
  // a single request. It has to be set just before the first.
  app.service.control('display-ad-fault', { fault: 'no-fill' });
  await page.getByTestId('dev-tools-ads-lowerThird').click();
  await page.getByText('Tessary: no fill — no fill').waitFor();
  await page.getByTestId('dev-tools-ads-lowerThird').click();
  await page.getByText('Tessary fill: lowerThird (728×90)').waitFor();
  await page.getByTestId('sda-lowerThird').waitFor();
  // The pattern asks for the channel first and the test device id after it in the recorded
  // requests, so it also depends on the order of the fields.
  expect(JSON.stringify(records('ad', 'request /ads'))).toMatch(
    /"chan":"marlow".*"did":"qa-sandbox-probe-device-flag"/,
  );

  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('dev-tools-ads-leftThird').click();
  await page.getByTestId('sda-leftThird').waitFor();
});

it('Simulators: brings a dismissed banner back, and offers the mock resub in the next theatre', async () => {
  app.service.control('set-flags', { pemmaro_promo_banners: 'treatment' });
  const page = await app.openAs('me', '/?channel=orla');
  await page.getByTestId('promo-banner-dismiss').click();
  await page.getByTestId('promo-banner').waitFor({ state: 'detached' });
  await openTab(page, 'commerce');
  await page.getByTestId('dev-tools-commerce-reset-banners').click();
  // The panel is closed before the banner is looked for, so the banner comes back in the same
  // page, without a reload.
  await closePanel(page);
  await page.getByTestId('promo-banner').waitFor();

  await openTab(page, 'commerce');
  await page.getByTestId('dev-tools-commerce-mock-resub').click();
  // Opens another theatre with a full page load, which the mock resub has to outlast.
  await page.goto(`${app.service.origin}/?channel=marlow`);
  await page.getByTestId('share-resub-callout').getByText("It's your 12 months sub anniversary!").waitFor();
});

it('Simulators: no events to fire without a theatre, and the player demo unmutes without reloading', async () => {
  const page = await app.openAs('me', APP_ALONE);
  // Counts the requests for the demo's playlist. A player that was set up again to unmute would
  // ask for it a second time, and the 1 expected below would become 2.
  let loads = 0;
  page.on('request', (request) => void (request.url().includes('/media/demo.m3u8') && loads++));
  await openTab(page, 'theatre-events');
  // `APP_ALONE` opens no theatre, so there is nothing that could receive an event.
  expect(await page.getByTestId('dev-tools-theatre-event-simulator-poll').isDisabled()).toBe(true);
  await page.getByTestId('devtools-tab-info').click();
  await page.getByTestId('devtools-player-demo').click();

  const video = page.getByTestId('prennic-player').locator('video');
  const isMuted = () => video.evaluate((element: HTMLVideoElement) => element.muted);
  await expectPlaying(video);
  expect(await isMuted()).toBe(true);
  await page.getByRole('button', { name: 'Unmute', exact: true }).click();
  await expect.poll(isMuted).toBe(false);
  // Checked again after unmuting, since a browser may pause a video that starts to make sound.
  await expectPlaying(video);
  expect(loads).toBe(1);
  await page.getByTestId('back-to-feed').click();
  await video.waitFor({ state: 'detached' });
});
