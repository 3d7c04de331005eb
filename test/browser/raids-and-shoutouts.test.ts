/*
 * Tests raids and shout-outs by staging them on the service and watching both the page and the
 * operations it sends. `openOrla` returns the page with a counter of these operations, which shows
 * what the screen can't, such as a request that is repeated or sent without a tap. Each test waits
 * until the page listens to a topic before `perform` stages its scene, as an event without a
 * listener could be missed. The raid is then followed through trays, screen sizes and chat modes,
 * where its button has to stay within reach.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { raid } from '#app/pubsub/topics';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { SIZES } from './browser';
import { openComposer } from './composer';
import { pressControl } from './player-controls';
import { snackbar } from './snackbar';

const app = withApp();

/**
 * The options are spread last, so they could also replace the channel.
 */
const perform = (scene: string, options = {}) =>
  app.service.control('perform', { scene, channel: 'orla', ...options });

/** The raid's button on its line or its card. A tray hides the card, and shows the line. */
const button = (page: Page, label: string) => page.getByLabel(label).filter({ visible: true });

/** Opens orla once its highlight services have loaded, and counts the operations that the page sends. */
async function openOrla(login: string) {
  const page = await app.openAs(login, '/appeals');
  const bodies: string[] = [];
  // Attached while another page is open, so that no request of the theatre page goes uncounted.
  page.on('request', (request) => bodies.push(request.postData() ?? ''));
  // The quotes belong to the search, so a longer operation name that merely contains this one
  // doesn't count. A body adds one at most, however often it names the operation.
  const count = (operation: string) => bodies.filter((body) => body.includes(`"${operation}"`)).length;
  await page.goto(`${app.service.origin}/theatre/orla`);
  await expect.poll(() => count('CommunityChallengeGoals')).toBeGreaterThan(0);
  return { page, count };
}

it('shows a shout-out, and follows its target', async () => {
  const { page, count } = await openOrla('me');
  // The highlights listen to both. Chat listens only to shout-outs, and may do so earlier.
  for (const topic of ['raid-v1', 'shoutout-v1']) await app.waitForListener(topic);
  perform('shoutout', { target: 'tamsin' });
  await page.getByText('Check out Tamsin').click();
  await page.getByTestId('highlight-shoutout-next-stream').waitFor();
  await expect.poll(() => page.getByTestId('highlight-shoutout-category').count()).toBe(3);
  // Two clicks in quick succession must neither send a second follow nor undo the first.
  await page.getByTestId('highlight-shoutout-follow').dblclick({ delay: 60 });
  await expect.poll(() => count('FollowUser')).toBe(1);
  await page.getByTestId('highlight-shoutout-follow').getByText('Following').waitFor();
  const { world } = app.service.context;
  // Keys come in the order in which they were added, so the last one is the newest follow.
  const lastFollowed = () => [...(world.follows.get(requireUser(world, 'me').id)?.keys() ?? [])].at(-1);
  await expect.poll(lastFollowed).toBe(requireUser(world, 'tamsin').id);
});

it('takes a joined viewer along when the creator starts the raid', async () => {
  const [{ page: viewer, count }, { page: creator }] = await Promise.all([openOrla('me'), openOrla('orla')]);
  const topic = raid(requireUser(app.service.context.world, 'orla').id);
  // One listener for each of the two pages. With just one, the viewer or the creator could miss
  // the raid.
  await expect.poll(() => app.service.context.listenersSince(topic)).toHaveLength(2);
  // A tray hides the other highlights.
  await viewer.getByTestId('chat-tray-button-emote').click();
  await viewer.getByTestId('chat-tray-slot').waitFor();
  perform('raid', { target: 'pax', seconds: 600 });

  // Nobody has tapped yet: the viewer's page joins by itself.
  await expect.poll(() => count('JoinRaid')).toBe(1);
  // Both failures are used up before leaving works. Two taps make three requests in all, two that
  // fail and one that succeeds, so one of them is a retry that the app sends itself.
  app.service.control('next-answer', { operation: 'LeaveRaid', error: 'service error', times: 2 });
  // The wait for the message starts together with the tap, so that a message that soon goes away
  // isn't missed.
  await Promise.all([
    viewer.getByText("Couldn't update your raid status.").first().waitFor(),
    button(viewer, 'Leave raid').click(),
  ]);
  await button(viewer, 'Leave raid').click();
  await expect.poll(() => count('LeaveRaid')).toBe(3);
  await button(viewer, 'Join raid').click();
  await expect.poll(() => count('JoinRaid')).toBe(2);

  await creator.getByText('ready to raid').waitFor();
  await creator.getByTestId('highlight-raid-go').click();
  await viewer.waitForURL(/theatre\/pax.*raidId=raid-/);
  // Going along sends no further join: the two are the automatic one and the tap after leaving.
  expect(count('JoinRaid')).toBe(2);
});

it('keeps a raid in front of a poll, and its line above an open tray and in the column', async () => {
  const { page } = await openOrla('me');
  for (const topic of ['raid-v1', 'poll']) await app.waitForListener(topic);
  perform('raid', { target: 'pax', seconds: 600 });
  await button(page, 'Leave raid').waitFor();
  // The poll comes second and must not push the raid out, so its text and the raid's card are both
  // awaited.
  app.service.control('play', { event: 'poll-start', channel: 'orla' });
  await page.getByTestId('community-highlight').getByText('Where to next?').first().waitFor();
  await page.getByTestId('highlight-raid').waitFor();
  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('community-highlight-compact-text').filter({ hasText: 'Pax' }).waitFor();
  await button(page, 'Leave raid').waitFor();
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('chat-tray-button-emote').click();
  await button(page, 'Leave raid').click();
  await button(page, 'Join raid').waitFor();

  // Above the keyboard, the first tap counts, too.
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  await openComposer(page);
  await page.getByText('Keyboard', { exact: true }).waitFor();
  // If this tap merely closed the keyboard, the label would stay at "Join raid" and the next wait
  // would fail.
  await button(page, 'Join raid').click();
  await button(page, 'Leave raid').waitFor();
});

it('a raid makes a large emote picker small again, so that its line can be seen', async () => {
  const { page } = await openOrla('me');
  await app.waitForListener('raid-v1');
  await page.getByTestId('chat-tray-button-emote').click();
  const grabber = page.getByTestId('emote-palette-grabber');
  await grabber.press('ArrowUp');
  await expect.poll(() => grabber.getAttribute('aria-valuenow')).toBe('1');
  perform('raid', { target: 'pax', seconds: 600 });
  // The click goes through only if the button is visible and nothing covers it, so it also proves
  // that the picker has made room.
  await button(page, 'Leave raid').click();
  await button(page, 'Join raid').waitFor();
});

it('tells of a raid over a video without chat, and lets the viewer stay', async () => {
  const { page, count } = await openOrla('me');
  await app.waitForListener('raid-v1');
  await page.setViewportSize(SIZES.landscape);
  // Each press moves on by one mode, and the chat box tells which one is reached. Waiting for it
  // keeps the second press from coming too early.
  for (const mode of ['one-chat', 'no-chat']) {
    await pressControl(page, 'player-controls-chat-mode');
    await page.getByTestId('one-chat-box').waitFor({ state: mode === 'one-chat' ? 'visible' : 'detached' });
  }
  perform('raid', { target: 'pax', seconds: 600 });
  await snackbar(page, /^Raiding Pax/).waitFor();
  // Without chat, the raid is told in the snackbar, so leaving has to work from there, with a
  // single request.
  await snackbar(page, 'Leave').click();
  await expect.poll(() => count('LeaveRaid')).toBe(1);
});
