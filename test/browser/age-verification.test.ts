/*
 * Takes a viewer to a stream behind an age gate and presses one of the outcomes that the embedded
 * verification page offers: pass, fail or error. `verify` does the shared part and returns as soon
 * as the outcome is pressed, so each test waits for the consequences itself.
 */
import type { Page } from 'playwright-core';
import { it } from 'vitest';
import { withApp } from './app';
import { expectPlaying } from './playing';
import { snackbar } from './snackbar';
import { webViewPageIn } from './web-view-page';

const app = withApp();

const videoOf = (page: Page) => page.getByTestId('theatre-player').locator('video');

async function verify(login: string, outcome: string): Promise<Page> {
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').waitFor();
  // Signing in loads the page anew. The wait for `load` starts together with it, since a wait
  // begun afterwards could miss the event.
  await Promise.all([page.waitForEvent('load'), page.evaluate(`vexoraHost.signIn("${login}")`)]);
  await page.goto(`${app.service.origin}/theatre/nightowl_nic`);
  await page.getByTestId('content-gate-accept').click();
  const verification = await webViewPageIn(page.getByTestId('age-verification'));
  await verification.getByRole('button', { name: outcome }).click();
  return page;
}

it('Age verification: a pass clears the gate, also after a reload', async () => {
  const page = await verify('me', 'pass');
  await snackbar(page, 'You have successfully verified your age and can proceed').waitFor();
  await expectPlaying(videoOf(page));
  await page.reload();
  await expectPlaying(videoOf(page));
});

it('Age verification: a fail logs the viewer out, also when closed by the back action', async () => {
  const page = await verify('ada', 'fail');
  await page.getByText('your account will be logged out').waitFor();
  // Stands for the back action; the logout must follow even though no button of the message was
  // pressed.
  await page.keyboard.press('Escape');
  await page.getByTestId('composer-log-in').waitFor();
  await page.getByTestId('content-gate-ageVerification').waitFor();
});

it('Age verification: an error shows "Tech Issue", and the gate stays', async () => {
  const page = await verify('noor', 'error');
  await page.getByText('Tech Issue').waitFor();
  await page.getByTestId('age-verification-close').click();
  // A trial click checks that the button could be clicked, without doing it: the gate is back and
  // nothing covers it.
  await page.getByTestId('content-gate-accept').click({ trial: true });
});
