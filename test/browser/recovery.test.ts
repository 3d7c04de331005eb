import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { expectPlaying } from './playing';

const app = withApp();

const videoOf = (page: Page) => page.getByTestId('theatre-player-surface').locator('video');
const failNext = (operation: string) =>
  app.service.control('next-answer', { operation, error: 'service error' });

it('plays a live channel by itself after both token requests have failed', async () => {
  for (const operation of ['PrefetchPlaybackAccessToken', 'StreamAccessTokenQuery']) failNext(operation);
  const page = await app.open('/theatre/orla');
  await page.getByTestId('playback-notice-retry').waitFor();
  await expectPlaying(videoOf(page));
});

it('offers a retry for a live channel when the playlist is missing', async () => {
  app.service.control('media-fail', { of: 'playlist', status: 404, times: 1 });
  const page = await app.open('/theatre/orla');
  await page.getByTestId('playback-notice-retry').click();
  await expectPlaying(videoOf(page));
});

it('loads a theatre that was opened offline once the network is back', async () => {
  // A first visit loads the theatre's code, which a phone has in its bundle.
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').click();
  await page.getByTestId('composer').waitFor();
  await page.goBack();
  await page.getByTestId('feed-player').waitFor();
  await page.context().setOffline(true);
  await page.locator('[data-testid^="feed-stream-"][role="link"]:not([data-testid$="orla"])').first().click();
  await page.getByTestId('content-gate-loadFailure').waitFor();
  await page.context().setOffline(false);
  await page.getByTestId('content-gate-loadFailure').waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));
});

it('opens a screen whose code failed to load', async () => {
  const page = await app.open('/service');
  await page.route('**/assets/theatre-*.js', (route) => route.abort());
  await page.goto(`${app.service.origin}/theatre/orla`);
  const retry = page.getByTestId('screen-crash-fallback-retry');
  await retry.waitFor();
  await page.unrouteAll();
  await retry.click();
  await expectPlaying(videoOf(page));
});

it('shows what was said before the viewer came, although the first request for it fails', async () => {
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'earlier words' });
  failNext('ChatHistory');
  const page = await app.openAs('me', '/theatre/orla');
  await page.getByText('earlier words').waitFor();
});

it('retries a viewer card together with the permissions that failed, and an emote card', async () => {
  const page = await app.openAs('ada', '/theatre/orla');
  await page.getByTestId('composer-input').waitFor();
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'apples :)' });
  const line = page.getByTestId('chat-message').filter({ hasText: 'apples' });
  await line.waitFor();

  let isDown = true;
  // The client would repeat what fails, and take the retry buttons away, so the response asks it to wait.
  const overloaded = { status: 503, headers: { 'retry-after': '600' } };
  await page.route('**/gql', (route) => (isDown ? route.fulfill(overloaded) : route.continue()));
  await line.getByTestId('chat-message-name').click();
  const card = page.getByTestId('chat-viewer-card-sheet');
  const retry = card.getByTestId('chat-viewer-card-failed-retry');
  await retry.waitFor();
  isDown = false;
  await retry.click();
  await card.getByTestId('chat-viewer-card-timeout-quick').waitFor();
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });

  isDown = true;
  await line.locator('img[role="button"]').last().click();
  await page.getByTestId('emote-card-retry').waitFor();
  isDown = false;
  await page.getByTestId('emote-card-retry').click();
  await page.getByText('Vexora Global Emote').waitFor();
});

it('loads the pictures of a message that came just before an outage', async () => {
  const page = await app.openAs('ada', '/theatre/orla');
  await page.getByTestId('composer-input').waitFor();
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  let isDown = true;
  await page.route('**/*', (route) =>
    isDown && route.request().resourceType() === 'image' ? route.abort() : route.continue(),
  );
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'pears :)' });
  const images = page.getByTestId('chat-message').filter({ hasText: 'pears' }).locator('img');
  const loaded = () =>
    images.evaluateAll((all) => all.map((image) => (image as HTMLImageElement).naturalWidth > 0));
  await expect.poll(loaded).toEqual([false, false, false]);
  isDown = false;
  for (const isOffline of [true, false]) await page.context().setOffline(isOffline);
  await expect.poll(loaded).toEqual([true, true, true]);
});

/** Cuts the network on `goOffline()`, and restores it as soon as the load failure renders. Runs in the page. */
const BRIEF_OUTAGE = `{
  let isOnline = true;
  const { fetch: send } = globalThis;
  globalThis.fetch = (...request) => (isOnline ? send(...request) : Promise.reject(new TypeError('Failed to fetch')));
  Object.defineProperty(navigator, 'onLine', { get: () => isOnline });
  const setOnline = (next) => {
    isOnline = next;
    dispatchEvent(new Event(next ? 'online' : 'offline'));
  };
  globalThis.goOffline = () => setOnline(false);
  new MutationObserver(() => {
    if (!isOnline && document.querySelector('[data-testid="content-gate-loadFailure"]')) setOnline(true);
  }).observe(document, { childList: true, subtree: true });
}`;

it('loads a theatre when the network returns before its services have mounted', async () => {
  const page = await app.open('/service');
  await page.addInitScript(BRIEF_OUTAGE);
  await page.goto(app.service.origin + APP_ALONE);
  await page.getByTestId('feed-player').waitFor();
  await page.evaluate('goOffline()');
  await page.getByTestId('feed-stream-pax').click({ position: { x: 190, y: 100 } });
  await page.waitForFunction('navigator.onLine');
  await expectPlaying(videoOf(page));
});
