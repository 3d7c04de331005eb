import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { SIZES } from './browser';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

it('introduces GIFs, sends one after the disclosure, and meets the cool-down with the next', async () => {
  app.service.control('set-flags', { 'pemmaro-gif-picker': true, 'pemmaro-gif-rendering': true });
  app.service.control('subscription', { channel: 'orla', tier: '2000' });
  app.service.control('gifs', { failures: 1, cooldownSeconds: 600 });
  const page = await app.openAs('me', '/?channel=orla');
  await tap(page, 'gif-picker-ftue-browse');
  await tap(page, 'gif-picker-failed-retry');
  const search = page.getByTestId('gif-picker-search');
  await search.fill('spinning blue cat');
  for (const size of ['landscape', 'portrait'] as const) {
    await page.setViewportSize(SIZES[size]);
    expect(await search.inputValue()).toBe('spinning blue cat');
  }
  await tap(page, 'gif-tile-spinning-blue-cat');
  for (const size of ['landscape', 'portrait'] as const) {
    await page.setViewportSize(SIZES[size]);
    await page.getByTestId('gif-disclosure-accept').waitFor();
  }
  await tap(page, 'gif-disclosure-accept');
  // The channel's rules come before a first message, also before one that is a picture.
  await tap(page, 'chat-rules-accept');
  await page.getByTestId('chat-gif-attachment').waitFor();

  await page.getByTestId('gif-picker-tray').waitFor({ state: 'detached' });
  await tap(page, 'chat-tray-button-emote');
  await tap(page, 'emote-palette-tab-gifs');
  await tap(page, 'gif-tile-bouncing-red-ball');
  await page
    .getByTestId('gif-picker-cooldown')
    .getByText(/another GIF in \d+s/)
    .waitFor();
});

it('introduces GIFs to nobody who has found them', async () => {
  app.service.control('set-flags', { 'pemmaro-gif-picker': true, 'pemmaro-gif-rendering': true });
  app.service.control('subscription', { channel: 'orla', tier: null });
  const page = await app.openAs('me', '/?channel=orla');
  await tap(page, 'chat-tray-button-emote');
  app.service.control('subscription', { channel: 'orla', tier: '2000' });
  app.service.control('play', { event: 'subscribed', channel: 'orla', viewer: 'me' });
  await tap(page, 'emote-palette-tab-gifs');
  await page.getByTestId('gif-picker-search').waitFor();
  await page.waitForFunction(() => localStorage.getItem('values/gifPickerFtueSeen') === 'true');
});

it('offers no GIFs tab in a channel without GIFs', async () => {
  app.service.control('set-flags', { 'pemmaro-gif-picker': true });
  app.service.control('stream-up', { login: 'plain_jane' });
  app.service.control('subscription', { channel: 'plain_jane', tier: '2000' });
  const page = await app.openAs('me', '/?channel=plain_jane');
  await tap(page, 'chat-tray-button-emote');
  await page.getByTestId('emote-grid').waitFor();
  expect(await page.getByTestId('emote-palette-tabs').count()).toBe(0);
});

it('Chat identity: changes the name colour, and the channel badge, which the preview follows', async () => {
  app.service.control('set-flags', { 'pemmaro-nimbo-custom-color-upsell': true });
  const page = await app.openAs('ada', '/?channel=orla');
  await tap(page, 'chat-settings-button');
  await tap(page, 'chat-settings-identity');
  await tap(page, 'chat-identity-custom-color-edit');
  await tap(page, 'chat-identity-picker-grid-gray-0');
  const hex = page.getByTestId('chat-identity-picker-hex');
  await expect.poll(() => hex.inputValue()).toBe('#FFFFFF');
  await hex.fill('22ccaa');
  await hex.fill('no colour');
  await tap(page, 'chat-identity-picker-save');
  const name = page.getByTestId('chat-identity-preview-identity-name');
  const nameColor = () => name.evaluate((node) => getComputedStyle(node).color);
  await expect.poll(nameColor).toBe('rgb(34, 204, 170)');

  // A colour shows before the service has answered, and goes back if it refuses. The refusals are for the next one.
  const { world } = app.service.context;
  await expect.poll(() => requireUser(world, 'ada').chatColor).toBe('#22CCAA');
  const refusal = { operation: 'Chat_UpdateChatColorV2', error: 'service error', delay: 1500, times: 2 };
  app.service.control('next-answer', refusal);
  await page.getByRole('radio', { name: 'Coral' }).click();
  await expect.poll(nameColor).toBe('rgb(255, 127, 80)');
  await page.getByText('Unable to change your color.').first().waitFor();
  await expect.poll(nameColor).toBe('rgb(34, 204, 170)');

  const badge = (set: string) => page.getByTestId(`chat-identity-preview-identity-badge-${set}`);
  await tap(page, 'chat-identity-channel-toggle-toggle');
  await tap(page, 'chat-identity-channel-sub-gifter');
  await badge('sub-gifter').waitFor();
  await tap(page, 'chat-identity-channel-toggle-toggle');
  await badge('nimbo').waitFor();
});
