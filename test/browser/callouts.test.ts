/*
 * Checks the callouts that appear over a channel's chat: how they survive rotation, run out, and
 * lead to a shared resubscription. A test opens the channel, waits until the page listens to the
 * topic concerned, and only then has the service send or answer something. Strict locators do part
 * of the work, since they fail on a duplicate.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { openComposer } from './composer';
import { pressControl } from './player-controls';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

/** Opens orla as "me", and waits until it listens to the topic. */
async function openChannel(topic: string): Promise<Page> {
  const page = await app.openAs('me', '/?channel=orla');
  // Without this wait an event could be sent before the page has subscribed, and a callout that
  // never appears would say nothing about the app.
  await app.waitForListener(topic);
  return page;
}

it('Callouts: one queue stays through rotations, hides by the setting, and echoes a closed notice', async () => {
  const page = await openChannel('user-private-callouts');
  // Locators are strict, so a second mounted queue fails the test. A hidden queue has no height.
  const queue = page.getByTestId('callout-queue');
  app.service.control('callout', { sample: 'chat' });
  await queue.waitFor();

  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('landscape-callouts').getByTestId('callout-queue').waitFor();
  await pressControl(page, 'player-controls-settings');
  await tap(page, 'playback-landscape-alerts-toggle');
  await tap(page, 'playback-settings-close');
  await page.getByTestId('playback-settings').waitFor({ state: 'detached' });
  // The controls hide the queue too.
  await page.getByTestId('player-controls-settings').waitFor({ state: 'hidden' });
  // The setting hides the queue by taking its height, not by unmounting it. The controls had to
  // fade first, because they give the same result by themselves.
  await expect.poll(() => queue.boundingBox()).toMatchObject({ height: 0 });

  await page.setViewportSize(SIZES.portrait);
  await tap(page, 'generic-callout-close');
  await queue.waitFor({ state: 'detached' });
  await page.getByTestId('chat-inlineprivatecallout-line').getByText('Say hi').waitFor();
});

it('Callouts: a chest that was opened by a tap leaves with its countdown', async () => {
  const page = await openChannel('zelvane-rewards');
  app.service.control('play', { event: 'zelvane-rewards', channel: 'orla' });
  await page.getByTestId('zelvane-rewards-callout-action').tap();
  await page.getByText('Your Zelvane reward').waitFor();
  // The width of the inner bar stands for the time left. A bar without a box counts as 0, so one
  // that has already run out still reads as shorter.
  const timeLeft = async () =>
    (await page.getByTestId('zelvane-rewards-callout-bar').locator('div').boundingBox())?.width ?? 0;
  const first = await timeLeft();
  await expect.poll(timeLeft).toBeLessThan(first);
});

it('Callouts: shares a resubscription once, though the response is lost', async () => {
  app.service.control('resub');
  const page = await openChannel('user-subscribe-v1');
  await page.getByTestId('share-resub-callout').getByRole('button', { name: 'Share' }).click();
  const field = await openComposer(page);
  await field.fill('A whole year');
  // While the resubscription is being written, the tray's cheer button must be out of use.
  expect(await page.getByTestId('chat-tray-button-cheer').isDisabled()).toBe(true);
  app.service.control('next-answer', { operation: 'Chat_ShareResub_UseResubToken', after: true });
  await field.press('Enter');
  // A strict locator: if the message were sent again after the lost response, two lines would
  // match and this would throw.
  await page.getByTestId('chat-panel').getByText('A whole year').waitFor();
  await page.getByTestId('resub-share-tray').waitFor({ state: 'detached' });
});
