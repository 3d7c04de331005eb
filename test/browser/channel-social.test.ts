/*
 * Checks the social parts of a channel page as the signed-in viewer "me": the notification level
 * of a followed channel, and the guests who stream together with it. The tests change the group or
 * make a request fail through app.service.control, then wait for the open page to follow. Events
 * only reach a page that already listens, so topics are awaited before the service is told to
 * change anything live.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();

const openChannel = (login: string) => app.openAs('me', `/?channel=${login}`);

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

it('Notifications: a level survives a reload, a failure goes back, and a blocked phone asks first', async () => {
  const page = await openChannel('orla');
  const expectLevel = (name: string) =>
    page.getByRole('button', { name: `Notifications: ${name}` }).waitFor();
  async function choose(level: string) {
    await tap(page, 'support-follow-notifications');
    await tap(page, `support-follow-notification-menu-${level}`);
  }
  await tap(page, 'channel-metadata-title');
  // The response is awaited before the reload, which could otherwise cut the request off and lose
  // the level.
  await Promise.all([responseTo(page, 'SetFollowNotifications'), choose('NEVER')]);
  await page.reload();
  await tap(page, 'channel-metadata-title');
  await expectLevel('Never');

  // Only the next request of this kind fails. The button has to return to "Never", the last level
  // that the service accepted.
  await app.service.control('next-answer', { operation: 'SetFollowNotifications', error: 'service error' });
  await choose('ALWAYS');
  await snackbar(page, "Couldn't change your notifications").waitFor();
  await expectLevel('Never');

  await page.evaluate(() => window.vexoraHost.setNotificationsAllowed(false));
  // Registered before the choice, because Playwright dismisses a dialog that nobody listens for.
  const prompt = page.waitForEvent('dialog').then((dialog) => dialog.accept());
  await Promise.all([prompt, responseTo(page, 'SetLiveNotificationsEnrollment'), choose('LIVE_UP_ONLY')]);
  await expectLevel('When going live');
});

it('Guests: somebody offline opens as a profile, and the stream plays on', async () => {
  const page = await openChannel('tamsin');
  await tap(page, 'collaboration-cohost-button');
  await tap(page, 'collaborator-otto_pilot-link');
  await page.getByText(/^Last live/).waitFor();
  await page.keyboard.press('Escape');
  // The chat of the first channel is still there, so the profile lay over it and didn't replace
  // it.
  await page.getByText("Welcome to tamsin's chat room").waitFor();
});

it('Guests: the count, the row and the sheet follow the group', async () => {
  const page = await openChannel('tamsin');
  // The sheet and the count are fed by both topics. A change made before the page listens could be
  // missed.
  for (const topic of ['collaboration-group', 'shared-chat-session']) await app.waitForListener(topic);
  const count = () => page.getByTestId('channel-metadata-guest-count').getByText(/^\+/).textContent();
  await page.getByTestId('collaboration-intro-banner').waitFor();
  await expect.poll(count).toBe('+3');
  await page.getByText('Live With').waitFor();
  await app.service.control('shared-chat-start', { channel: 'tamsin', guest: 'the_late_gate' });
  await page.getByTestId('collaboration-cohost-button').getByText('Sharing Chat With').click();

  const follow = page.getByTestId('collaborator-polly_glott-follow');
  await Promise.all([responseTo(page, 'FollowUser'), follow.click()]);
  await follow.getByText('Following').click();
  await page.getByText('Yes, unfollow').click();
  // The exact match matters, as "Following" contains "Follow" and would end the wait too early.
  await follow.getByText('Follow', { exact: true }).waitFor();

  await app.service.control('guest-add', { channel: 'tamsin', guest: 'juniper' });
  // Juniper shows as followed at once, without a press in this test.
  await page.getByTestId('collaborator-juniper-follow').getByText('Following').waitFor();
  await app.service.control('guest-remove', { channel: 'tamsin', guest: 'polly_glott' });
  await follow.waitFor({ state: 'detached' });
  // One guest came and one left, so 3 + 1 - 1 gives +3 again.
  await expect.poll(count).toBe('+3');
  await app.service.control('guests-end', { channel: 'tamsin' });
  await page.getByTestId('collaboration-sheet').waitFor({ state: 'detached' });
  // The group's end takes away the row under the video along with the sheet.
  expect(await page.getByTestId('collaboration-metadata').count()).toBe(0);
});

it('Guests: a landscape video has their list behind the count', async () => {
  // Added before the page opens, so the guest is part of what it first loads, and no topic has to
  // be awaited.
  app.service.control('guest-add', { channel: 'tamsin', guest: 'juniper' });
  const page = await openChannel('tamsin');
  // Turned after loading, so the open page has to change its layout.
  await page.setViewportSize(SIZES.landscape);
  await tap(page, 'channel-metadata-guest-count');
  await page.getByTestId('collaborator-juniper-link').waitFor();
});
