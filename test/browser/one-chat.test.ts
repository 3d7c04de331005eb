import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

async function openOverlay(): Promise<Page> {
  const page = await app.open(undefined, 'landscape');
  page.setDefaultTimeout(15_000);
  await page.getByTestId('feed-stream-orla').waitFor();
  await Promise.all([page.waitForEvent('load'), page.evaluate('vexoraHost.signIn("me")')]);
  await page.goto(`${app.service.origin}/theatre/orla`);
  await page.getByTestId('chat-panel').waitFor();
  await page.getByTestId('player-controls-minimize').waitFor({ state: 'attached' });
  await page.mouse.dblclick(280, 110);
  await page.getByTestId('one-chat-box').waitFor();
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  return page;
}

it('expands, opens a card without collapsing, and hands a reply to the temporary column', async () => {
  const page = await openOverlay();
  const box = page.getByTestId('one-chat-box');
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'what a lap' });
  await box.getByText('what a lap').waitFor();
  await page.getByTestId('one-chat-expand').tap();
  const list = box.getByTestId('chat-message-list-container');
  await list.getByText('what a lap').waitFor();
  await list.tap({ position: { x: 3, y: 3 } });
  await page.getByTestId('one-chat-expand').tap();

  await list.getByText('Mira', { exact: true }).last().tap();
  const reply = page.getByRole('button', { name: /^Reply/ });
  await reply.waitFor();
  expect(await page.getByTestId('one-chat-header').count()).toBe(1);
  await reply.tap();
  // The first message in a channel comes after its rules.
  await page.getByRole('button', { name: 'Got it' }).tap();
  await page.getByText(/Replying to/).waitFor();
  await page.getByTestId('chat-panel').locator('textarea:focus, input:focus').waitFor();

  await page.mouse.click(280, 110);
  await page.getByTestId('one-chat-send').tap();
  await page.getByTestId('chat-panel').locator('textarea:focus, input:focus').waitFor();
  expect(await page.getByText(/Replying to/).count()).toBe(0);
  expect(app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
});

it('snaps to a side after a drag, keeps its place over a reload, and takes the chosen opacity', async () => {
  const page = await openOverlay();
  const box = page.getByTestId('one-chat-box');
  await box.hover();
  await page.mouse.down();
  await page.mouse.move(300, 20, { steps: 8 });
  await page.getByTestId('theatre-landscape-one-chat-overlay-dropzone-left').waitFor();
  await page.mouse.up();
  const place = () =>
    box.evaluate((element) => {
      const { e: x, f: y } = new DOMMatrix(getComputedStyle(element).transform);
      return [x, y].map(Math.round);
    });
  await expect.poll(place).toEqual([12, 82]);

  await page.reload();
  await box.waitFor();
  await expect.poll(place).toEqual([12, 82]);
  const settings = page.getByTestId('player-controls-settings');
  if (!(await settings.isVisible())) await page.mouse.click(560, 110);
  await settings.click();
  await page.getByTestId('playback-overlay-customizations-entry').click();
  await page.getByTestId('playback-overlay-opacity-eightyFive').click();
  const background = () => box.evaluate((element) => getComputedStyle(element).backgroundColor);
  await expect.poll(background).toBe('rgba(0, 0, 0, 0.75)');
});

it('opens the emote picker and the points tray in the temporary column', async () => {
  const page = await openOverlay();
  await page.getByTestId('one-chat-emotes').tap();
  await page.getByTestId('emote-picker-tray').waitFor();
  await page.mouse.click(280, 30);
  await page.getByTestId('one-chat-points').tap();
  await page.getByTestId('channel-points-tray').waitFor();
});

it('keeps its Subscribe button within reach beside a promo banner', async () => {
  app.service.control('set-flags', { pemmaro_promo_banners: 'treatment' });
  const page = await openOverlay();
  await page.getByTestId('promo-banner-overlay').waitFor();
  await page.getByTestId('one-chat-subscribe').tap();
  await page.getByTestId('support-sheet').waitFor();
});
