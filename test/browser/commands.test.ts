/*
 * Runs chat commands as a moderator on one page and checks their effect there or on a second page,
 * the guest's. Both pages start logged out in the same channel; the first logs in as `me`, and the
 * guest logs in as `ada` only when there is someone to warn. Later steps build on earlier ones, so
 * their order matters.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { withApp } from './app';
import { openComposer, waitForChat } from './composer';

const app = withApp();

async function say(page: Page, text: string): Promise<void> {
  // The trailing space closes the suggestions, which would take the Enter key.
  await page.getByTestId('composer-input').fill(`${text} `);
  // `fill` has focused the field, so the key goes there.
  await page.keyboard.press('Enter');
}

it('Chat commands: runs a moderator’s commands, and another viewer sees the results', async () => {
  const [me, guest] = [await app.open('/theatre/marlow'), await app.open('/theatre/marlow')];
  await me.getByTestId('composer-log-in').click();
  await me.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'me' });
  await me.getByTestId('composer-log-in').waitFor({ state: 'detached' });
  await me.getByTestId('composer-closed').waitFor({ state: 'detached' });

  await say(me, '/color hotpink');
  await me.getByText('Your color has been changed.').waitFor();
  // Both pages must be reading the chat before anything is said, or the guest could miss it.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow' })).toBe(2);
  await waitForChat(me, 'marlow');
  await say(me, 'in pink');
  for (const page of [me, guest]) {
    const name = page
      .getByTestId('chat-message')
      .filter({ hasText: 'in pink' })
      .getByText('Me', { exact: true });
    // The CSS color `hotpink` is #ff69b4, which a computed style reports as 255, 105, 180.
    await expect
      .poll(() => name.evaluate((element) => getComputedStyle(element).color))
      .toBe('rgb(255, 105, 180)');
  }

  await say(me, '/announceblue doors open soon');
  await guest.getByText('doors open soon').waitFor();

  await say(me, '/timeout mira 1h30m spam');
  await me.getByText('me timed out mira for 1 hour', { exact: false }).waitFor();
  // The moderator gets the line that names who did it, and must not get the general notice as
  // well.
  expect(await me.getByText('has been timed out').count()).toBe(0);

  await guest.getByTestId('composer-log-in').click();
  await guest.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'ada' });
  await openComposer(guest);
  // This world is created just to look up ada's id. That works because its users have the same ids
  // as those of the running service.
  const strikes = `chatrooms-user-v1.${createWorld().userByLogin('ada')?.id}`;
  // The guest must be listening on its own topic before the warning is sent.
  await app.waitForListener(strikes);
  await say(me, '/warn ada mind the spoilers');
  await me.getByText('ada has been warned.').waitFor();
  // The warning has closed the guest's composer again. Tapping it shows the reason, and it opens
  // once the sheet's button is pressed.
  await guest.getByTestId('composer-closed').click();
  await guest.getByText('mind the spoilers').waitFor();
  await guest.getByTestId('chat-warning-sheet-cta').click();
  await guest.getByTestId('composer-closed').waitFor({ state: 'detached' });

  await say(me, '/uniquechat');
  await guest.getByText('unique', { exact: false }).first().waitFor();

  // The message is on screen before the block, which shows that blocking also removes lines
  // already received.
  app.service.control('chat-say', { channel: 'marlow', login: 'noor', text: 'buy my apples' });
  await me.getByText('buy my apples').waitFor();
  await say(me, '/block noor');
  await me.getByTestId('block-command-confirmation-dialog-action').click();
  await me.getByText('Blocked Noor').first().waitFor();
  await me.getByText('buy my apples').waitFor({ state: 'detached' });

  await say(me, '/user ada');
  await me.getByRole('dialog').getByText('Ada', { exact: true }).first().waitFor();
});
