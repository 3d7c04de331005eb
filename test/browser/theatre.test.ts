import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { expectNoFindings } from './findings';
import { pressControl } from './player-controls';
import { expectPlaying } from './playing';
import { succeeds } from './succeeds';

const app = withApp();

const readersOf = (channel: string) => app.service.control('chat-readers', { channel });

const theatreVideo = (page: Page) => page.getByTestId('theatre-player').locator('video');

async function openFromFeed(): Promise<Page> {
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').click({ position: { x: 190, y: 100 } });
  await expectPlaying(theatreVideo(page));
  // The layer that takes taps mounts after the first picture.
  await page.getByTestId('player-controls-tap-layer').waitFor({ state: 'attached' });
  return page;
}

it('Theatre: opens a channel from the feed, with video and chat, and cleans up on leaving', async () => {
  const page = await openFromFeed();
  await expect.poll(() => readersOf('orla')).toBe(1);
  for (let lap = 1; lap <= 60; lap++) {
    app.service.control('chat-say', { channel: 'orla', login: 'mira', text: `lap ${lap}` });
  }
  await page.getByText('lap 60').waitFor();
  await pressControl(page, 'player-controls-minimize');
  await theatreVideo(page).waitFor({ state: 'detached' });
  await expect.poll(() => readersOf('orla')).toBe(0);
});

it('Theatre: keeps playing in the same element through rotations and chat modes', async () => {
  const page = await openFromFeed();
  const video = await theatreVideo(page).elementHandle();
  const isStillThere = () => theatreVideo(page).evaluate((now, before) => now === before, video);
  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('chat-panel').waitFor();
  await expectPlaying(theatreVideo(page));
  for (const mode of ['Changed to Chat Overlay', 'Changed to No Chat', 'Changed to Column Chat']) {
    // A busy page can take a double tap for two taps.
    await expect
      .poll(async () => {
        await page.mouse.dblclick(300, 120);
        return succeeds(page.getByText(mode).first().waitFor({ timeout: 5000 }));
      })
      .toBe(true);
    await expectPlaying(theatreVideo(page));
  }
  await page.setViewportSize(SIZES.portrait);
  await expectPlaying(theatreVideo(page));
  expect(await isStillThere()).toBe(true);
  expect(readersOf('orla')).toBe(1);
  // The phone's back button.
  await page.keyboard.press('Escape');
  await expect.poll(() => readersOf('orla')).toBe(0);
});

it('Theatre: is accessible from the feed to a chatter’s card, also by keyboard', async () => {
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').focus();
  await page.keyboard.press('Enter');
  await expect.poll(() => readersOf('orla')).toBe(1);
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'hello' });
  await page.getByText('hello').waitFor();
  await expectPlaying(theatreVideo(page));
  await expectNoFindings(page);
  await page.getByTestId('chat-message-name').last().focus();
  await page.keyboard.press('Enter');
  await page.getByTestId('chat-viewer-card-actions').waitFor();
  await expectNoFindings(page);
});
