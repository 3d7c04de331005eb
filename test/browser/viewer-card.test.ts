/*
 * Checks the card that opens when a name is tapped: on a chat line, in the leaderboard, on a
 * pinned message and on a reward. The tests act on the service through `control` and on its world
 * directly, then read the result from the pages. They share one world, so a test that changes a
 * user has to change them back. Before a chat line or an event is sent out, the page must be
 * listening, or it would miss it.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { castOf } from '../../service/push/examples';
import { requireUser, type WorldUser } from '../../service/world';
import { withApp } from './app';

const app = withApp();

const openAs = (login: string) => app.openAs(login, '/theatre/orla');

const messageOf = (page: Page, text: string) => page.getByTestId('chat-message').filter({ hasText: text });

it('Viewer card: opens on a name, and a moderator’s action there applies in everybody’s chat', async () => {
  const [ada, guest] = [await openAs('ada'), await app.open('/theatre/orla')];
  // Both pages must be in the chat before mira speaks, since the test follows the same line in
  // each of them.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(2);
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'buy my apples' });
  await messageOf(guest, 'buy my apples').waitFor();

  await messageOf(ada, 'buy my apples').getByTestId('chat-message-name').click();
  const card = ada.getByTestId('chat-viewer-card-sheet');
  await card.getByText('36 months').waitFor();
  const preview = card.getByTestId('chat-viewer-card-message-preview');
  await preview.getByText(/Mira.*buy my apples/).waitFor();
  // The second tap follows at once, and the card still has to say "Timed out" afterwards.
  await card.getByTestId('chat-viewer-card-timeout-quick').dblclick({ delay: 60 });
  await card.getByText('Timed out').waitFor();
  // A viewer sees that the message was deleted. A moderator can still read its text.
  await messageOf(guest, 'Mira: message deleted by a moderator.').waitFor();
  await messageOf(ada, 'buy my apples (timed out for 10 min by ada)').waitFor({ state: 'attached' });
  app.service.control('chat-say', { channel: 'orla', login: 'noor', text: 'thank you' });
  await messageOf(guest, 'thank you').waitFor();

  await card.getByTestId('chat-viewer-card-untimeout-quick').click();
  await card.getByText('Timed out').waitFor({ state: 'detached' });
});

it('Viewer card: is about the person whose name was tapped, also once somebody else has their login', async () => {
  const channel = 'orla';
  app.service.control('leaderboards', { channel });
  const page = await openAs('me');
  const { world } = app.service.context;
  const other = requireUser(world, 'ben');
  // Swaps two logins in the service's world while the page still shows the old state. For noor and
  // ben, noor's login becomes "ben" and ben's becomes "noor", so a card looked up by the login on
  // the page would show Ben. Waiting for the name first ensures that the page was filled before
  // the swap.
  async function tapAfterRename(author: WorldUser, name: Locator) {
    await name.waitFor();
    const { login } = author;
    [author.login, other.login] = [other.login, login];
    await name.click();
    const cardName = page.getByTestId('chat-viewer-card-name');
    await cardName.getByText(author.displayName, { exact: true }).waitFor();
    // Both values on the right are read before either is assigned: ben gets back the login that
    // noor holds at this moment, and noor her own. The second call relies on this.
    [author.login, other.login] = [login, author.login];
    await page.keyboard.press('Escape');
    await cardName.waitFor({ state: 'detached' });
  }
  await page.locator('[data-testid^=channel-leaderboard-page-]:not([aria-hidden=true])').click();
  const sheet = page.getByTestId('leaderboard-sheet');
  await tapAfterRename(requireUser(world, 'noor'), sheet.getByText('Noor', { exact: true }));
  await app.waitForListener('pinned-chat');
  app.service.control('play', { event: 'pin', channel });
  await tapAfterRename(castOf(world, { channel }).chatter, page.getByTestId('pinned-chat-author'));
});

it('Viewer card: opens on a name that only a reward shows, and then reports the person instead of a message', async () => {
  const page = await openAs('me');
  await app.waitForListener('community-points-channel');
  app.service.control('play', { event: 'reward-redeemed', channel: 'orla' });
  await page.getByTestId('chat-reward-context').getByTestId('chat-chatter-name-tap').click();
  await page.getByTestId('chat-viewer-card-report').click();
  const report = page.getByTestId('report-wizard').locator('iframe');
  // The iframe may get its address a little later, hence the poll. A reward has no chat message to
  // report, so the content type must be that of a user.
  await expect.poll(() => report.getAttribute('src')).toContain('contentType=USER_REPORT&channel-id=');
});
