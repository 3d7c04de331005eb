/*
 * Works through the page of moderation widgets as the viewer "me" on the channel "marlow", finding
 * things by role and visible name as a user would. What the page must keep is checked by reloading
 * it and looking again. The service's controls play the rest of the world: they push chat events
 * to the open page, and replace coming answers with unknown data or errors. Those replacements
 * have to be in place before the request they are meant for.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { expectNoFindings } from './findings';
import { openTabAs } from './portal-tab';

const app = withApp();

const WIDGETS = '/wv/moderation/mod-view-widgets?channel=marlow';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const widget = (page: Page, name: string) => page.getByRole('region', { name });
const titles = (page: Page) => page.locator('section h2').allTextContents();

async function expectTracked(page: Page, name: string): Promise<void> {
  // Analytics are uploaded in batches, and when the page is hidden.
  await page.evaluate(() => void dispatchEvent(new Event('pagehide')));
  // The upload reaches the service some time after the event, so the records are polled. Exactly
  // one is expected: an action tracked twice in the same batch would fail.
  await expect
    .poll(() => app.service.control('records', { kind: 'analytics', name }) as ServiceRecord[])
    .toHaveLength(1);
}

const openWidgets = () => openTabAs(app, 'me', WIDGETS);

it('widgets are switched, ordered by keyboard, by dragging and by buttons, and stay so', async () => {
  const page = await openWidgets();
  await button(page, 'Edit widgets').click();
  await page.getByRole('switch', { name: 'Mod actions' }).click();

  // Space picks the widget up, the arrow moves it and Space drops it. Each step waits for its
  // announcement, which keeps the keys in step with the page. `attached` is enough, as text meant
  // for screen readers need not be visible.
  await button(page, 'Move Tools').press('Space');
  await page.getByText('Tools is at position 1').waitFor({ state: 'attached' });
  await page.keyboard.press('ArrowDown');
  await page.getByText('Tools is at position 2').waitFor({ state: 'attached' });
  await page.keyboard.press('Space');
  await page.getByText('Dropped Tools').waitFor({ state: 'attached' });

  const session = await page.context().newCDPSession(page);
  async function touch(type: 'touchStart' | 'touchMove', handle: string): Promise<void> {
    const { x = 0, y = 0 } = (await button(page, handle).boundingBox()) ?? {};
    // Touches a point 20px inside the handle's top left corner, measured at the time of the call,
    // since handles shift while widgets are moved.
    await session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 20, y: y + 20 }] });
  }
  await touch('touchStart', 'Move Broadcast');
  await page.getByText('Broadcast is at position 5').waitFor({ state: 'attached' });
  // The finger goes to the handle of the widget above, and lifts only after the page has announced
  // the new position.
  await touch('touchMove', 'Move VodeDer queue');
  await page.getByText('Broadcast is at position 4').waitFor({ state: 'attached' });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await page.getByText('Dropped Broadcast').waitFor({ state: 'attached' });

  // Takes the queue from position 5 back to 4, so the drag is undone and Broadcast is last again.
  await button(page, 'VodeDer queue: move up').click();
  await page.getByText('VodeDer queue is at position 4').waitFor({ state: 'attached' });
  await expectNoFindings(page);

  await page.reload();
  // The queue was at position 4 while editing but is third here: the list being edited still
  // counts Mod actions, which was switched off and has no title now.
  await expect.poll(() => titles(page)).toEqual(['Moderators', 'Tools', 'VodeDer queue', 'Broadcast']);
});

it('the queue widget shows a message that is held for a reason it doesn’t know', async () => {
  const reason = { __typename: 'ChannelBlockedTermCaughtMessageReason' };
  const message = { __typename: 'CaughtMessage', id: 'm', text: 'apples!', sentAt: '2026-01-01T00:00:00Z' };
  const caughtMessages = [{ ...message, senderID: '501', reason }];
  const channel = { __typename: 'Channel', id: '901', caughtMessages };
  // The answer is given several times, so that a repeated request gets the held message too.
  app.service.control('next-answer', { operation: 'PortalCaughtMessages', data: { channel }, times: 5 });
  const page = await openWidgets();
  const queue = widget(page, 'VodeDer queue');
  await queue.getByText('apples!').waitFor();
  // The filters stand for known reasons. This message belongs to none of them, so it has to stay
  // even when all are off.
  for (const filter of await queue.getByRole('checkbox').all()) await filter.uncheck();
  await queue.getByText('apples!').waitFor();
});

it('widgets page through moderators, follow pushes and remember the queue filters', async () => {
  // Comes before the page opens, so that the first list it loads already has more moderators than
  // it shows at once.
  app.service.control('fill-moderators', { channel: 'marlow' });
  const page = await openWidgets();
  const moderators = page.getByRole('group', { name: 'List of moderators' });
  await widget(page, 'Moderators').getByRole('button', { name: 'Show more' }).click();
  // Aligns the lower end of the list with the bottom of the view. Nothing more is pressed, so what
  // follows has to load through scrolling.
  await moderators.evaluate((list) => list.scrollIntoView(false));
  await moderators.getByText('bridge_usher').waitFor();

  // From here on the page is changed by pushes alone, and one sent before it listens would be
  // lost.
  await app.waitForListener('moderation-actions-v1');
  app.service.control('chat-moderator', { channel: 'marlow', login: 'yuki' });
  await moderators.getByText('雪 (yuki)').waitFor();
  app.service.control('chat-ban', { channel: 'marlow', login: 'zuza', seconds: 300 });
  // The 300 seconds of the ban are shown as 5 minutes.
  await widget(page, 'Mod actions').getByText('Timed out for 5 min by Marlow').waitFor();

  app.service.control('chat-say', { channel: 'marlow', login: 'mira', text: 'darn bridge' });
  await page.getByText('darn bridge').waitFor();
  // Switches off the filter that the held message falls under. After the reload the message must
  // still be hidden, which shows that the filter was remembered, until "Show all" brings it back.
  await page.getByText('Caught by VodeDer').click();
  await page.reload();
  await page.getByText('No messages are held for these reasons.').waitFor();
  await button(page, 'Show all').click();
  await page.getByText('darn bridge').waitFor();
});

it('the broadcast widget saves a language and the allow list, and shows the saved value after a failure', async () => {
  const page = await openWidgets();
  const language = page.getByLabel('Language');
  await language.selectOption('fi');

  const search = page.getByPlaceholder('Search for a user');
  await search.fill('orl,');
  expect(await page.getByRole('listbox').count()).toBe(0);
  await search.fill('orl');
  const result = page.getByRole('option', { name: 'Orla' });
  // The field is the last thing on the page, so the results would open below the screen.
  await expect
    .poll(() => result.evaluate((option) => option.getBoundingClientRect().bottom <= innerHeight))
    .toBe(true);
  // The name stands beside the picture.
  expect((await result.boundingBox())?.height).toBeLessThan(60);
  await result.click();
  await button(page, 'Remove Juniper').click();
  await button(page, 'Remove Juniper').waitFor({ state: 'detached' });
  // Choosing a result empties the search field.
  expect(await search.inputValue()).toBe('');

  // Only what the service has saved survives this, so both the added user and the language are
  // checked afterwards.
  await page.reload();
  await button(page, 'Remove Orla').waitFor();
  expect(await language.inputValue()).toBe('fi');

  // A save is repeated once.
  const failure = { operation: 'PortalEditBroadcastSettings', error: 'service error', times: 2 };
  app.service.control('next-answer', failure);
  await language.selectOption('de');
  await page.getByText('The change could not be saved.').first().waitFor();
  // Both the save and its repeat failed, so the field has to drop "de" and return to "fi", which
  // was saved earlier.
  await expect.poll(() => language.inputValue()).toBe('fi');
});

it('the requests entry counts, opens the popout, and goes when the viewer is unmodded', async () => {
  const page = await openWidgets();
  const entry = page.getByRole('button', { name: 'Review reward requests 7' });
  // Waiting starts together with the click, because a popup that opens before anyone waits for it
  // would be missed.
  const [popout] = await Promise.all([page.waitForEvent('popup'), entry.click()]);
  await popout.waitForURL(`${app.service.origin}/www/popout/marlow/reward-queue`);
  await popout.close();
  await expectTracked(page, 'channel_points_client_view_request_queue');

  await app.waitForListener('moderation-actions-v1');
  app.service.control('chat-moderator', { channel: 'marlow', login: 'me', isModerator: false });
  // Looks for the text without its number, so the entry must be gone whatever its count is.
  await page.getByText('Review reward requests').waitFor({ state: 'detached' });
});
