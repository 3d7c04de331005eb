import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { withApp } from './app';
import { openComposer } from './composer';
import { succeeds } from './succeeds';

const app = withApp();
/** A world to read the fixtures' ids from: they are the same in every world. */
const world = createWorld();

/** Opens marlow's chat, which "me" moderates, and waits until it listens to it and to the topic. */
async function openChat(login: string, topic: string): Promise<Page> {
  const page = await app.open('/theatre/marlow');
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login });
  await page.getByTestId(/^composer-(closed|input)$/).waitFor();
  await app.waitForListener(`${topic}-v1.${world.userByLogin(login)?.id}.`);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow', login })).toBe(1);
  return page;
}

const say = (login: string, text: string) =>
  app.service.control('chat-say', { channel: 'marlow', login, text });
const messageOf = (page: Page, text: string) => page.getByTestId('chat-message').filter({ hasText: text });
const heldOf = (page: Page, text: string) => page.getByTestId('chat-vodeder-line').filter({ hasText: text });

/** Waits for a snackbar, and until it no longer covers the newest rows. */
async function snackbarPasses(page: Page, text: string): Promise<void> {
  const snackbar = page.getByTestId(/^snack-\d+$/).filter({ hasText: text });
  await snackbar.waitFor();
  await snackbar.waitFor({ state: 'detached' });
}

/** Swipes a row until `result` shows. On a busy page, the row can move under the finger. */
async function swipe(row: Locator, by: number, result: Locator): Promise<void> {
  const { mouse } = row.page();
  const x = by > 0 ? 60 : 320;
  await expect
    .poll(async () => {
      await row.hover({ position: { x, y: 12 } });
      const box = await row.boundingBox();
      if (!box) return false;
      await mouse.down();
      await mouse.move(box.x + x + by, box.y + 12, { steps: 12 });
      await mouse.up();
      return succeeds(result.waitFor({ timeout: 10_000 }));
    })
    .toBe(true);
}

async function choose(message: Locator, name: string): Promise<void> {
  const page = message.page();
  await message.hover({ position: { x: 370, y: 10 } });
  await page.mouse.down();
  await page.getByTestId('chat-message-menu').waitFor();
  await page.mouse.up();
  await page.getByRole('menuitem', { name, exact: true }).click();
}

it('Moderation: holds a message until a moderator decides, by swipe or in the queue', async () => {
  const moderator = await openChat('me', 'vodeder-queue');
  const viewer = await openChat('mira', 'vodeder-status');
  const field = await openComposer(viewer);
  await field.fill('that darn bridge');
  await viewer.keyboard.press('Enter');
  await viewer.getByText('Your message is being checked by moderators').waitFor();
  const held = heldOf(moderator, 'darn bridge');
  await held.getByText('Held for Swearing. Swipe to Allow or Deny.').waitFor();

  app.service.control('next-answer', {
    operation: 'AllowRejectedChatMessage',
    error: 'service error',
    times: 2,
  });
  const allow = moderator.getByRole('button', { name: 'Allow' });
  await swipe(held, 90, allow);
  const place = await allow.boundingBox();
  for (let count = 0; count < 3; count++) say('noor', 'all aboard');
  await moderator.getByText('More messages below').waitFor();
  expect(await allow.boundingBox()).toEqual(place);
  await allow.click();
  await snackbarPasses(moderator, 'Unable to allow this message.');
  await swipe(held, 260, messageOf(moderator, 'that darn bridge'));
  await viewer.getByText('Moderators allowed your message.').waitFor();
  await expect.poll(() => messageOf(viewer, 'that darn bridge').count()).toBe(1);

  say('mira', 'he lives on Maple Street');
  const concealed = heldOf(moderator, 'Tap to view');
  expect(await concealed.innerText()).not.toContain('Maple');
  await concealed.click();
  const queued = moderator.getByTestId('vodeder-queue-row').filter({ hasText: 'Maple Street' });
  await queued.getByRole('button', { name: 'Deny' }).click();
  await moderator.getByText('No messages are waiting for review.').waitFor();
  await concealed.waitFor({ state: 'detached' });
  await viewer.getByText('Moderators denied your message.').waitFor();
});

it('Moderation: lets the first insult of a raid be decided, however many follow', async () => {
  const page = await openChat('me', 'vodeder-queue');
  for (let count = 1; count <= 80; count++) say('mira', `darn raid ${count}!`);
  await heldOf(page, 'raid 80!').click({ position: { x: 360, y: 12 } });
  const rows = page.getByTestId('vodeder-queue-row');
  await expect.poll(() => rows.count()).toBe(80);
  await rows.filter({ hasText: 'raid 1!' }).getByRole('button', { name: 'Allow' }).click();
  await messageOf(page, 'raid 1!').waitFor();
});

it('Moderation: marks a watched chatter for moderators only, and keeps their open card in step', async () => {
  const moderator = await openChat('me', 'low-trust-users');
  const viewer = await openChat('ada', 'vodeder-status');
  const treat = (treatment: string, reason?: string) =>
    app.service.control('low-trust', { channel: 'marlow', login: 'mira', treatment, reason });
  say('mira', 'good evening');
  await messageOf(moderator, 'good evening').getByTestId('chat-message-name').click();
  // Disabled until the card has loaded.
  await moderator.getByTestId('chat-viewer-card-monitor').click({ trial: true });
  treat('ACTIVE_MONITORING', 'shared-ban');
  await moderator.getByText('Moderators monitor their messages.').waitFor();
  await moderator.getByText('Shared Ban Info • Banned in juniper, Monitoring').first().waitFor();

  treat('RESTRICTED');
  say('mira', 'can anybody read this');
  say('marlow', 'on we go');
  await moderator.getByText('Only moderators see their messages.').waitFor();
  const marked = moderator.getByTestId('chat-low-trust-monitoring-line');
  await marked
    .filter({ hasText: 'can anybody read this' })
    .getByText(/Restricted$/)
    .waitFor();
  await messageOf(viewer, 'on we go').waitFor();
  expect(await viewer.getByText(/can anybody read this|Shared Ban Info/).count()).toBe(0);
  treat('NONE');
  await expect.poll(() => marked.count()).toBe(0);
});

it('Moderation: pins, deletes, times out and bans from the message menu, which then offers the reversal', async () => {
  const page = await openChat('me', 'moderation-actions');
  say('mira', 'the key is under the mat');
  const message = messageOf(page, 'under the mat');
  await choose(message, 'Pin message');
  await snackbarPasses(page, 'Message pinned');
  await choose(message, 'Delete message');
  await message.getByText(/deleted by/).waitFor();
  for (const [entry, told] of [
    ['Timeout (10 min)', 'me timed out mira for 10 minutes.'],
    ['Remove timeout', "me lifted mira's timeout."],
    ['Ban', 'me banned mira.'],
    ['Unban', 'me unbanned mira.'],
  ] as const) {
    await choose(message, entry);
    await page.getByText(told).waitFor();
  }
});

it('Moderation: the open Mod Actions refetch for each strike, also for a ban after a timeout', async () => {
  const page = await openChat('me', 'moderation-actions');
  say('noor', 'apples for sale');
  await messageOf(page, 'apples for sale').getByTestId('chat-message-name').click();
  await page.getByTestId('mod-logs-section-actions').click();
  await page.getByTestId('mod-logs-actions-empty').waitFor();
  let requests = 0;
  page.on('request', (request) => {
    requests += request.postData()?.match(/"operationName":"ViewerCardModLogs"/g)?.length ?? 0;
  });
  const lines = page.getByTestId('mod-logs-actions-line');
  app.service.control('chat-ban', { channel: 'marlow', login: 'noor', seconds: 600 });
  await lines.filter({ hasText: 'timed out' }).waitFor();
  app.service.control('chat-ban', { channel: 'marlow', login: 'noor' });
  await lines.filter({ hasText: 'banned' }).waitFor();
  // The card asks whether the timeout still stands, and so learns the ban's own id.
  expect(requests).toBeLessThanOrEqual(3);
});
