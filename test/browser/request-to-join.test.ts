import { expect, it } from 'vitest';
import { withApp } from './app';
import { snackbar } from './snackbar';
import { succeeds } from './succeeds';

const app = withApp();

async function openSheet(channel: string) {
  const page = await app.openAs('me', `/?channel=${channel}`);
  await page.getByTestId('highlight-request-to-join-open').click();
  await app.waitForListener('collaboration-user');
  return page;
}

it('Request to join: undoes a failed request, then requests, withdraws, and closes with a ban or the queue', async () => {
  app.service.control('queue', { channel: 'orla' });
  const page = await openSheet('orla');
  const action = page.getByTestId('call-in-action');
  const button = page.getByTestId('collaboration-call-in-button');

  app.service.control('next-answer', { operation: 'AddViewerToRTJQueue', error: 'service error' });
  await action.click();
  await snackbar(page, 'An unknown error has occurred.').waitFor();
  await button.getByText('Call In').waitFor();

  await action.click();
  await page.getByText('There are 4/50 requests').waitFor();
  await button.getByText('Requested').waitFor();
  const confirm = page.getByRole('button', { name: 'Yes, Cancel' });
  // A button takes no tap while its text has just changed.
  await expect
    .poll(async () => {
      if (!(await confirm.isVisible())) await action.click();
      return succeeds(confirm.waitFor({ timeout: 2000 }));
    })
    .toBe(true);
  await confirm.click();
  await page.getByText('There are 3/50 requests').waitFor();

  app.service.control('queue', { channel: 'orla', size: 50 });
  await page.getByTestId('call-in-headline').getByText('Requests are full').waitFor();
  const me = { channel: 'orla', login: 'me' };
  app.service.control('chat-ban', me);
  await action.waitFor({ state: 'detached' });
  await button.waitFor({ state: 'detached' });
  app.service.control('chat-unban', me);
  await button.click();
  await action.waitFor();
  app.service.control('queue', { channel: 'orla', size: 3 });
  app.service.control('next-answer', { operation: 'AddViewerToRTJQueue', delay: 500 });
  await action.click();
  app.service.control('queue', { channel: 'orla', status: 'CLOSED' });
  await action.waitFor({ state: 'detached' });
  await snackbar(page, 'Requests have ended').waitFor();
  await button.waitFor({ state: 'detached' });
});

it('Request to join: refuses a viewer with the reason, and takes them to Stagemate once invited', async () => {
  app.service.control('queue', { channel: 'tamsin', subs: true });
  const page = await openSheet('tamsin');
  await page.getByText('You have to be a subscriber to request').waitFor();
  expect(await page.getByTestId('call-in-action').isDisabled()).toBe(true);

  app.service.control('queue-invite', { channel: 'tamsin' });
  await page.getByTestId('call-in-headline').getByText("You're in!").waitFor();
  await page.keyboard.press('Escape');
  const opened = page.context().waitForEvent('page');
  await page.getByTestId('request-to-join-accepted-callout').getByRole('button', { name: 'Join' }).click();
  await (await opened).getByText('Set up your microphone').waitFor();
});
