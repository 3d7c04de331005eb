import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { expectPlaying } from './playing';
import { logIn } from './portal-tab';
import { snackbar } from './snackbar';
import { webViewPageIn } from './web-view-page';

const PHONE_NUMBER = '2015550123';
const PASSWORD = 'noor-password';
const WRONG_PASSWORD = 'a-wrong-guess';
const NEW_PASSWORD = 'plums & damsons';
const EMAIL = 'quince@example.org';

const app = withApp();

const recordsOf = (kind: string) => app.service.control('records', { kind }) as ServiceRecord[];
const press = (where: Pick<Page, 'getByRole'>, name: string) =>
  where.getByRole('button', { name, exact: true }).click();

/**
 * Collects the secrets in the requests of a page and its tabs, those that the service issues to them, and what they
 * write to the console.
 */
async function watch(page: Page) {
  const seen = {
    tokens: new Set<string>(),
    signatures: new Set<string>(),
    issued: new Set<string>(),
  };
  const logged: Promise<unknown>[] = [];
  const context = page.context();
  context.on('request', (request) => {
    const token = request.headers().authorization?.split(' ')[1];
    const signature = new URL(request.url()).searchParams.get('sig');
    if (token) seen.tokens.add(token);
    if (signature) seen.signatures.add(signature);
  });
  context.on('response', async (response) => {
    if (!/\/(gql|oauth2\/\w+)$/.test(response.url())) return;
    const text = await response.text().catch(() => '');
    for (const [, secret] of text.matchAll(/"(?:access_token|device_code|relayCode)":"([^"]+)"/g))
      seen.issued.add(secret as string);
  });
  context.on('console', (message) => {
    // The text alone abbreviates objects.
    const values = Promise.allSettled(message.args().map((argument) => argument.jsonValue()));
    logged.push(values.then((all) => [message.text(), all]));
  });
  return { ...seen, readConsole: () => Promise.all(logged) };
}

type Watched = Awaited<ReturnType<typeof watch>>;

/** Follows the channel through a phone challenge with a password step. Returns the code that was sent. */
async function followThroughChallenge(page: Page): Promise<string> {
  app.service.control('require-challenge', { operation: 'FollowUser', reauth: true });
  await press(page, 'Follow Kestrel');
  const frame = await webViewPageIn(page);
  await frame.getByLabel('Phone number').fill(PHONE_NUMBER);
  await press(frame, 'Send code');
  await frame.getByLabel('Password', { exact: true }).fill(WRONG_PASSWORD);
  await press(frame, 'Continue');
  await frame.getByText('That password is not correct').waitFor();
  await frame.getByLabel('Password', { exact: true }).fill(PASSWORD);
  await press(frame, 'Continue');
  await press(frame, 'Send code');
  const field = frame.getByLabel('Code', { exact: true });
  await field.waitFor();
  const { code } = (recordsOf('phone-code')[0] as ServiceRecord).details as { code: string };
  await field.fill(code);
  await press(frame, 'Verify');
  await page.getByTestId('challenge-gates-overlay').waitFor({ state: 'detached' });
  return code;
}

async function subscribeAfterFailure(page: Page): Promise<void> {
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').click();
  await press(page, 'Fail');
  await page.getByTestId('purchase-failure-modal-close').click();
  await page.getByTestId('subscription-card-1').click();
  await press(page, 'Buy');
  await snackbar(page, 'Subscribed to Kestrel').waitFor();
}

async function buyZibs(page: Page): Promise<void> {
  await page.getByTestId('chat-tray-button-cheer').click();
  await page.getByTestId('cheer-tile-Cheer-100').click();
  await page.getByTestId('zibs-header-buy').click();
  await press(page, 'Buy');
  await page.getByTestId('zibs-header').getByText('Cheering with 100 Zibs').waitFor();
}

/** Throws an uncaught error that quotes an address, as a player's errors do. Hiding the page uploads the analytics. */
async function crashAndLeave(page: Page, url: string): Promise<void> {
  const before = recordsOf('crash').length;
  await page.evaluate((url) => {
    dispatchEvent(new ErrorEvent('error', { error: new Error(`Could not load ${url}`) }));
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  }, url);
  await expect
    .poll(() => recordsOf('crash').slice(before))
    .toMatchObject([{ name: expect.stringContaining('Could not load') }]);
}

async function expectUnreported(
  page: Page,
  secrets: string[],
  code: string,
  watched: Watched,
): Promise<void> {
  const outlets = {
    analytics: recordsOf('analytics'),
    crashes: recordsOf('crash'),
    crashContext: await page.evaluate(() => window.vexoraHost.crashContext),
    console: await watched.readConsole(),
  };
  for (const [name, outlet] of Object.entries(outlets)) {
    const text = JSON.stringify(outlet);
    const found = secrets.filter((secret) => text.includes(secret));
    expect(found, name).toEqual([]);
    // Six digits also occur within ids and times.
    expect(text, name).not.toMatch(new RegExp(`(?<![\\w.])${code}(?!\\w)`));
  }
}

const receipts = () => (app.service.control('ledger') as { receipt: string }[]).map(({ receipt }) => receipt);

it('keeps tokens, codes, passwords and receipts out of analytics, crash reports and the console', async () => {
  const page = await app.openAs('noor', '/appeals');
  const watched = await watch(page);
  const playlist = page.waitForRequest(/[?&]sig=/);
  await page.goto(`${app.service.origin}/theatre/kestrel`);
  await expectPlaying(page.locator('video'));
  const code = await followThroughChallenge(page);
  await subscribeAfterFailure(page);
  await buyZibs(page);

  await crashAndLeave(page, (await playlist).url());
  await expect
    .poll(() => recordsOf('analytics').map(({ details }) => details))
    .toContainEqual(expect.objectContaining({ product_type: 'zibs', sub_event: 'close' }));

  const { tokens, signatures } = watched;
  // The viewer's own token and the one that the password earned.
  expect([tokens.size, receipts().length]).toEqual([2, 2]);
  const secrets = [...tokens, ...signatures, ...receipts(), PASSWORD, WRONG_PASSWORD, PHONE_NUMBER];
  await expectUnreported(page, secrets, code, watched);
}, 180_000);

it('reports no secret of a sign-up, either kind of login, gifts or the checkout on the website', async () => {
  app.service.control('set-page-settings', { otp_challenge_countries: ['ROW'] });
  const page = await app.open('/appeals');
  const watched = await watch(page);

  await page.goto(`${app.service.origin}/wv/auth/signup`);
  await page.getByLabel('Username').fill('quince_9');
  await page.getByLabel('Password').fill(NEW_PASSWORD);
  await page.getByLabel('Email').fill(EMAIL);
  await press(page, 'Sign up');
  await page.getByLabel('Date of birth').fill('1999-05-04');
  await press(page, 'Confirm');
  await page.getByText("You're logged in").waitFor();
  await page.goto(`${app.service.origin}/wv/auth/login`);
  await logIn(page, 'noor', PASSWORD);
  await page.getByLabel('Code').waitFor();
  const { code } = (recordsOf('login-code')[0] as ServiceRecord).details as { code: string };
  await page.getByLabel('Code').fill(code);
  await press(page, 'Continue');
  await page.getByText('Welcome, Noor').waitFor();

  await page.goto(`${app.service.origin}/theatre/pax`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'noor' });
  await page.getByTestId('composer-log-in').waitFor({ state: 'detached' });
  const before = receipts();
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('support-panel-mode-gift').click();
  await page.getByTestId('gift-bundle-5').click();
  await press(page, 'Buy');
  await snackbar(page, 'Successfully gifted 5 subscriptions').waitFor();
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('web-pricing-switch').click();
  await page.getByTestId('subscription-card-1-popout').waitFor();
  const opened = page.context().waitForEvent('page');
  await page.getByTestId('subscription-card-1').click();
  const site = await opened;
  const handoff = site.url();
  await site.getByRole('button', { name: /^Pay/ }).click();
  await site.getByRole('status').waitFor();

  await crashAndLeave(page, handoff);
  await expect.poll(() => JSON.stringify(recordsOf('analytics'))).toContain('gift');
  const { tokens, issued } = watched;
  const bought = receipts().filter((receipt) => !before.includes(receipt));
  // The new account's token and noor's, the device's code, and one or more relay codes for the checkout.
  expect(issued.size).toBeGreaterThan(3);
  expect(bought).toHaveLength(2);
  const secrets = [...tokens, ...issued, ...bought, PASSWORD, NEW_PASSWORD, EMAIL];
  await expectUnreported(page, secrets, code, watched);
}, 180_000);
