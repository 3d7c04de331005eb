import type { Locator, Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { channelFLCIssued } from '#app/pubsub/topics';
import { banUser, unbanUser, warnUser } from '../../service/domains/moderation';
import type { ServiceRecord } from '../../service/records';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { expectNoFindings } from './findings';
import { openTabAs } from './portal-tab';
import { responseTo } from './responses';

const app = withApp();

beforeEach(() => void app.service.control('forget-records'));

const named = (login: string) => requireUser(app.service.context.world, login);
const events = (name: string) =>
  (app.service.control('records', { kind: 'analytics', name }) as ServiceRecord[]).map(
    ({ details }) => details,
  );
const button = (page: Page | Locator, name: string) => page.getByRole('button', { name, exact: true });

/** Makes the page upload its analytics, as it does when it is hidden. */
const flush = (page: Page) => page.evaluate(() => void dispatchEvent(new Event('pagehide')));

/** Shows what has joined a chatter's log since it was opened. */
const showNewEntries = (page: Page) => page.getByRole('button', { name: /^Show \d+ new entr/ }).click();

const openAs = (login: string, path: string) => openTabAs(app, login, `/wv/moderation/${path}`);

it('mod logs: deletes a line, times out, follows a push, reports and blocks', async () => {
  const page = await openAs('me', 'mod-logs?channel=marlow&user=ben');
  await page.getByText('<hidden>').click();
  await page.getByText('darn').waitFor();
  await expectNoFindings(page);

  app.service.control('next-answer', {
    operation: 'PortalDeleteChatMessage',
    data: { deleteChatMessage: { __typename: 'DeleteChatMessagePayload', responseCode: 'FORBIDDEN' } },
  });
  await button(page, 'Delete message').first().click();
  await page.getByText("You don't have permission to do that.").first().waitFor();
  await button(page, 'Delete message').first().click();
  await page.getByText('Deleted by me').waitFor();
  await expect.poll(() => page.locator(':focus').textContent()).toContain('Deleted by me');
  await button(page, 'Time out for 10 min').dblclick();
  await page.getByText('Timed out until').waitFor();
  await showNewEntries(page);
  await page.getByText('me timed out ben for 600 seconds').waitFor();
  await expect
    .poll(() => events('chat_client_moderation_action'))
    .toMatchObject([{ action_type: 'delete' }, { action_type: 'timeout' }]);

  // This also fails analytics, and a batch that could not be sent is lost. So both events have arrived above.
  await page.route('**/gql', (route) => route.abort());
  const act = { channel: named('marlow'), by: named('nokturno') };
  banUser(app.service.context, { ...act, user: named('mira') }, 60, '');
  unbanUser(app.service.context, { ...act, user: named('ben') });
  await showNewEntries(page);
  await page.getByText('nokturno lifted the timeout of ben').waitFor();
  expect(await page.getByText('timed out mira').count()).toBe(0);
  await page.getByText('Timed out until').waitFor({ state: 'detached' });
  await page.unroute('**/gql');

  await button(page, 'More options').click();
  await button(page, 'Report ben').click();
  await page.getByText('Impersonation').click();
  await button(page, 'Send report').click();
  await button(page, 'Block Ben').click();
  await button(page, 'Block').click();
  await page.getByText('You blocked Ben').first().waitFor();
  await flush(page);
  await expect
    .poll(() => events('chat_ignore_client'))
    .toMatchObject([{ ui_context: 'report_wizard', ignored_login: 'ben' }]);

  await page.reload();
  await page.getByText('Deleted by me').waitFor();
});

it.each([
  ['the request is lost', { cut: true }, "That didn't work.", 0],
  ['the response is lost', { after: true }, 'Timed out until', 1],
])('mod logs: tells whether a timeout holds when %s, and for how long', async (_, fault, shown, count) => {
  const page = await openAs('me', 'mod-logs?channel=marlow&user=noor');
  await page.clock.install();
  // The message about the timeout would answer the page's question.
  app.service.control('push-lag', { ms: 2000 });
  const timeOut = button(page, 'Time out for 10 min');
  await timeOut.waitFor();
  app.service.control('next-answer', { operation: 'PortalBanUser', ...fault });
  await timeOut.click();
  await page.getByText(shown).waitFor();
  expect(await page.getByText('Timed out until').count()).toBe(count);
  // The event follows the page's question whether the timeout holds. A wrong failure would come in its place.
  await expect
    .poll(async () => {
      await flush(page);
      return events('chat_client_moderation_action');
    })
    .toHaveLength(count);
  await page.clock.runFor(601_000);
  await page.getByText('Timed out until').waitFor({ state: 'detached' });
  expect(await timeOut.isEnabled()).toBe(true);
});

it('mod logs: open without badges; a new message and a warning join them', async () => {
  for (const [operation, path] of [
    ['ModLogsSubject', 'badges'],
    ['PortalModLogs', 'viewerCardModLogs.messages.edges.0.node.sender.displayBadges'],
  ])
    app.service.control('next-answer', { operation, path, error: 'timeout', times: 9 });
  const page = await openAs('me', 'mod-logs?channel=marlow&user=ben');
  await page.getByText('<hidden>').waitFor();
  app.service.control('chat-say', { channel: 'marlow', login: 'ben', text: 'a line that came later' });
  await showNewEntries(page);
  await page.getByText('a line that came later').waitFor();
  expect(await page.getByRole('listitem').first().textContent()).toContain('a line that came later');

  const act = { user: named('ben'), channel: named('marlow'), by: named('nokturno') };
  warnUser(app.service.context, act, 'Mind the rules', []);
  await page.getByText('Warned', { exact: true }).waitFor();
});

it('mod logs: loads older pages, which stay after a gap, lists a flood, and says why a ban was refused', async () => {
  const page = await openAs('me', 'mod-logs?channel=marlow&user=mira');
  await button(page, 'Show older messages').click();
  const lines = page.getByRole('listitem');
  await expect.poll(() => lines.count()).toBe(100);
  app.service.control('chat-say', { channel: 'marlow', login: 'mira', text: 'a line from the gap' });
  app.service.control('push-drop');
  await showNewEntries(page);
  await lines.getByText('a line from the gap').waitFor();
  expect(await lines.count()).toBe(101);
  // More than fits into a page of the log.
  for (let count = 0; count < 60; count++)
    app.service.control('chat-say', { channel: 'marlow', login: 'mira', text: 'spam' });
  await showNewEntries(page);
  expect(await lines.count()).toBe(161);
  await page.goto(page.url().replace('mira', 'nokturno'));
  await button(page, 'Ban').click();
  await button(page.getByRole('dialog'), 'Ban').click();
  await page.getByText("You can't do that to another moderator.").first().waitFor();
});

it.each([
  ['mod-logs?channel=orla&user=ben', 'Access Denied'],
  ['mod-logs?channel=marlow&user=nobody-at-all', "We can't find this user"],
  ['settings?channel=orla', 'Access Denied'],
  ['settings?channel=nobody-at-all', "We can't find this channel"],
  ['settings', 'For the chat of me.'],
])('%s shows "%s"', async (path, text) => {
  await (await openAs('me', path)).getByText(text).waitFor();
});

it.each([
  ['mod-view-widgets?channel=marlow', 'Moderating marlow'],
  ['mod-logs?channel=marlow&user=ben', '<hidden>'],
  ['settings?channel=marlow', 'Accept'],
])('%s closes as soon as the viewer loses the role', async (path, text) => {
  const page = await openAs('me', path);
  await page.getByText(text).first().waitFor();
  await app.waitForListener('moderation-actions-v1');
  app.service.control('chat-moderator', { channel: 'marlow', login: 'me', isModerator: false });
  await page.getByText('Access Denied').waitFor();
  expect(await page.getByText(text).count()).toBe(0);
  app.service.control('chat-moderator', { channel: 'marlow', login: 'me' });
});

it('settings: saves, springs back, follows pushes and answers requests', async () => {
  const page = await openAs('me', 'settings?channel=marlow');
  const slider = page.getByRole('slider');
  await button(page, 'Accept').first().waitFor();
  await expectNoFindings(page);

  app.service.control('next-answer', {
    operation: 'PortalUpdateChatSettings',
    error: 'service error',
    times: 2,
  });
  await slider.fill('4');
  await page.getByText('Your change could not be saved.').first().waitFor();
  await expect.poll(() => slider.inputValue()).toBe('2');
  await button(page, 'Set to default').click();
  await page.getByText('Level 1').waitFor();

  app.service.control('verification-options', { channel: 'marlow', phoneVerificationMode: 'PARTIAL' });
  await page.getByText('Accounts younger than 7 days.').waitFor();
  await page.getByLabel('Users banned elsewhere').selectOption('Monitoring');
  await button(page, 'Accept').first().click();
  await expect.poll(() => button(page, 'Remove').count()).toBe(2);
  await flush(page);
  await expect
    .poll(() => events('client_shared_ban_user_action'))
    .toMatchObject([{ action: 'accept', requester_user_id: Number(named('juniper').id) }]);

  await page.getByPlaceholder('Ask another channel').fill('tamsin');
  await page.getByRole('option', { name: 'Tamsin' }).click();
  await page.getByRole('group', { name: 'Tamsin' }).getByRole('button', { name: 'Cancel' }).waitFor();
  // The page is reloaded when the service has long registered these changes.
  app.service.control('read-lag', { ms: 0 });
  const saving = responseTo(page, 'UpdateUnbanRequestsSettings');
  await page.getByLabel('How soon after the ban').selectOption('After an hour');
  await saving;

  await page.reload();
  await page.getByText('Level 1').waitFor();
  await expect.poll(() => page.getByLabel('How soon after the ban').inputValue()).toBe('60');
  await expect.poll(() => page.getByLabel('Users banned elsewhere').inputValue()).toBe('ACTIVE_MONITORING');
});

it.each([
  ['me', 0],
  ['marlow', 1],
])('EnforcementModal offers %s %i links to the violation', async (login, links) => {
  const topic = channelFLCIssued(named('marlow').id);
  const listeners = () => app.service.context.listenersSince(topic).length;
  await expect.poll(listeners).toBe(0);
  const page = await openAs(login, 'settings?channel=marlow');
  await expect.poll(listeners).toBe(1);
  app.service.control('play', { event: 'channel-suspended', channel: 'marlow' });
  await page.getByText('Channel restricted').waitFor();
  await expect.poll(() => page.getByRole('link', { name: 'View violation' }).count()).toBe(links);
});
