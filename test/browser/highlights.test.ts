import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
const play = (event: string, channel = 'orla') => app.service.control('play', { event, channel });

it('Highlights: shows a standing pin, swipes back to it from a poll, and expands it in the column', async () => {
  play('pin');
  const page = await app.openAs('me', '/theatre/orla');
  const pin = page.getByTestId('pinned-chat');
  await pin.getByText('bring tea').waitFor();
  for (const topic of ['poll', 'pinned-chat']) await app.waitForListener(topic);
  play('poll-start');
  await page.getByText('Where to next?').first().waitFor();
  await pin.waitFor({ state: 'detached' });

  const front = page.getByTestId('community-highlight-front');
  await front.hover({ position: { x: 220, y: 8 } });
  await page.mouse.down();
  await page.mouse.move(60, ((await front.boundingBox())?.y ?? 0) + 8, { steps: 8 });
  await page.getByTestId('community-highlight-dots').waitFor();
  await page.mouse.up();
  await pin.waitFor();

  await page.setViewportSize(SIZES.landscape);
  await page.getByLabel('Expand Pinned Chat highlight').click();
  await pin.waitFor();
  play('unpin');
  await pin.waitFor({ state: 'detached' });
});

it('Highlights: lets a moderator change and remove a pin, and shows a refusal', async () => {
  play('pin', 'marlow');
  const page = await app.openAs('me', '/theatre/marlow');
  const setAccess = (isEnabled: boolean) =>
    app.service.control('pin-access', { channel: 'marlow', isEnabled });
  await tap(page, 'highlight-chrome-menu');
  await tap(page, 'pinned-chat-change-time');
  await tap(page, 'pinned-chat-unpin-never');
  await page.getByTestId('highlight-progress-bar').waitFor({ state: 'detached' });

  setAccess(false);
  await tap(page, 'highlight-chrome-menu');
  await tap(page, 'pinned-chat-unpin');
  await page.getByText('marlow does not allow mods to update chat messages.').waitFor();

  setAccess(true);
  app.service.control('next-answer', {
    operation: 'UnpinChatMessage',
    after: true,
    error: 'service error',
    delay: 500,
  });
  await tap(page, 'highlight-chrome-menu');
  // The app asks again after a lost response, and by then there is no pin.
  let responses = 0;
  const refusal = page.waitForResponse((response) => {
    if (response.request().postData()?.includes('UnpinChatMessage')) responses++;
    return responses === 2;
  });
  await tap(page, 'pinned-chat-unpin');
  await page.getByTestId('community-highlight').waitFor({ state: 'detached' });
  // What went wrong with a pin that has gone says nothing of the next one.
  await refusal;
  app.service.control('perform', { scene: 'pin', channel: 'marlow' });
  await page.getByTestId('pinned-chat').waitFor();
  expect(await page.getByTestId('pinned-chat-error').count()).toBe(0);
});
