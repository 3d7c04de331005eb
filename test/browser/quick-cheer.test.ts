/*
 * Tests cheering over the player in landscape and follows the balance to the last Zib.
 * `openQuickCheer` sets the flag and 1,250 Zibs before the app opens, then shows the chat overlay,
 * whose control opens the sheet. One test repeats a cheer whose answer was lost, the other carries
 * a written message through a purchase and a chat restriction until it is sent. The sheet gives
 * way to other surfaces on the way, so the tests open it again with `open`.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { pressControl, showChatOverlay } from './player-controls';

const app = withApp();

const part = (page: Page, name: string) => page.getByTestId(`quick-cheer-${name}`);
const balanceIs = (page: Page, zibs: string) =>
  part(page, 'balance').getByText(`have ${zibs} Zibs`).waitFor();

const open = (page: Page) => pressControl(page, 'one-chat-zibs');

async function openQuickCheer(): Promise<Page> {
  app.service.control('set-flags', { 'Pemmaro-Quick-Cheering': 'treatment' });
  app.service.control('zibs', { balance: 1250 });
  const page = await app.openAs('me', '/theatre/orla', 'landscape');
  await showChatOverlay(page);
  await open(page);
  return page;
}

it('Quick cheer: sends a stack once the rules are accepted, and charges a retry after a lost response once', async () => {
  const page = await openQuickCheer();
  /** Selects 100 and adds 100 and 500, in one go: the stack is sent when no tap follows for a while. */
  async function stack600() {
    await part(page, 'tier-500').waitFor();
    await page.evaluate(async () => {
      // The first tap just selects, so the three come to 100 + 500 = 600.
      for (const zibs of [100, 100, 500]) {
        document.querySelector<HTMLElement>(`[data-testid="quick-cheer-tier-${zibs}"]`)?.click();
        // Taps of one task don't go by what the one before has selected.
        await new Promise(requestAnimationFrame);
      }
    });
  }
  // With `after`, the cheer is carried out and only its answer is lost. The balance falls to 1,250
  // − 600 = 650, although the page can't confirm it.
  app.service.control('next-answer', { operation: 'ChatInput_SendCheer', after: true });
  await stack600();
  await page.getByTestId('chat-rules-accept').tap();
  await page
    .getByTestId(/^snack-\d+$/)
    .getByText("We couldn't confirm your cheer")
    .waitFor();
  await open(page);
  await balanceIs(page, '650');
  await stack600();
  await part(page, 'sent').getByText('Cheered 600 Zibs').waitFor();
  // Still 650 and not 50: the repeated stack counts as the cheer already charged.
  await balanceIs(page, '650');
});

it('Quick cheer: keeps a message while it sells Zibs and explains what holds it back, and then sends it', async () => {
  const page = await openQuickCheer();
  await part(page, 'add-message').tap();
  // Together 1,500, which is 250 more than the balance, so sending leads to the offer to buy.
  for (const zibs of [1000, 500]) await part(page, `add-chip-${zibs}`).tap();
  await part(page, 'send').tap();
  await part(page, 'insufficient-more').tap();
  await part(page, 'sheet').waitFor({ state: 'detached' });
  await page.getByTestId('zibs-store-close').tap();
  expect(await part(page, 'message-input').inputValue()).toBe('Cheer1000 Cheer500 ');

  await part(page, 'send').tap();
  await part(page, 'insufficient-buy').getByText('Buy 510 Zibs').tap();
  await page.getByRole('button', { name: 'Buy', exact: true }).click();
  await balanceIs(page, '1,760');

  // What keeps the viewer from chatting is explained in place of the sheet.
  const changeMode = (command: string) => app.service.control('chat-mode', { channel: 'orla', command });
  changeMode('subscribers');
  await part(page, 'send').tap();
  await page.getByTestId('chat-restriction').getByText('subscriber of Orla').waitFor();
  changeMode('subscribersoff');
  await page.getByTestId('chat-restriction').waitFor({ state: 'detached' });
  await open(page);
  await part(page, 'send').tap();
  await page.getByTestId('chat-rules-accept').tap();
  // The message costs 1,500 of the 1,760 that the purchase has made of 1,250 + 510, which leaves
  // 260.
  await open(page);
  await balanceIs(page, '260');
  expect(await part(page, 'message-input').count()).toBe(0);
});
