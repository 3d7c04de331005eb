import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build, type Plugin } from 'vite';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { expectPlaying } from './playing';
import { snackbar } from './snackbar';

const PHONE_NUMBER = '2015550123';
const PASSWORD = 'noor-password';
const WRONG_PASSWORD = 'a-wrong-guess';
const CRASH_HOST = 'crashes.test';

/** The release build has no crash-report address, and would pass by sending nothing. */
const withCrashAddress: Plugin = {
  name: 'crash-address',
  enforce: 'pre',
  transform(code, id) {
    if (!id.endsWith('/settings.json')) return null;
    const address = `http://ab12@${CRASH_HOST}/1`;
    return JSON.stringify({ ...JSON.parse(code), crashReports: { android: address, ios: address } });
  },
};

const folder = mkdtempSync(join(tmpdir(), 'secrets-'));
beforeAll(async () => {
  await build({ logLevel: 'error', plugins: [withCrashAddress], build: { outDir: folder } });
}, 300_000);
afterAll(() => rmSync(folder, { recursive: true }));
const app = withApp(folder);

const recordsOf = (kind: string) => app.service.control('records', { kind }) as ServiceRecord[];
const press = (where: Pick<Page, 'getByRole'>, name: string) =>
  where.getByRole('button', { name, exact: true }).click();

/** Collects the secrets that the page's requests carry, and what it writes to the console and the crash service. */
async function watch(page: Page) {
  const seen = { tokens: new Set<string>(), signatures: new Set<string>(), crashes: [] as string[] };
  const logged: Promise<unknown>[] = [];
  page.on('request', (request) => {
    const token = request.headers().authorization?.split(' ')[1];
    const signature = new URL(request.url()).searchParams.get('sig');
    if (token) seen.tokens.add(token);
    if (signature) seen.signatures.add(signature);
  });
  page.on('console', (message) => {
    // The text alone abbreviates objects.
    const values = Promise.allSettled(message.args().map((argument) => argument.jsonValue()));
    logged.push(values.then((all) => [message.text(), all]));
  });
  await page.route(`http://${CRASH_HOST}/**`, (route) => {
    seen.crashes.push(route.request().postData() ?? '');
    return route.fulfill({ json: {}, headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  return { ...seen, readConsole: () => Promise.all(logged) };
}

/** Follows the channel through a phone challenge with a password step. Returns the code that was sent. */
async function followThroughChallenge(page: Page): Promise<string> {
  const frame = page.frameLocator('iframe');
  app.service.control('require-challenge', { operation: 'FollowUser', reauth: true });
  await press(page, 'Follow Kestrel');
  await frame.getByLabel('Phone number').fill(PHONE_NUMBER);
  // A click inside an iframe doesn't wait for the iframe to stop sliding.
  await page.locator('iframe').hover();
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

it('keeps tokens, codes, passwords, signatures and receipts out of analytics, crash reports and the console', async () => {
  const page = await app.openAs('noor', '/appeals');
  const { tokens, signatures, crashes, readConsole } = await watch(page);
  const playlist = page.waitForRequest(/[?&]sig=/);
  await page.goto(`${app.service.origin}/theatre/kestrel`);
  await expectPlaying(page.locator('video'));
  const code = await followThroughChallenge(page);
  await subscribeAfterFailure(page);
  await buyZibs(page);

  // An uncaught error that quotes a signed address, as a player's errors do. Hiding the page uploads the analytics.
  const signedUrl = (await playlist).url();
  await page.evaluate((url) => {
    dispatchEvent(new ErrorEvent('error', { error: new Error(`Could not load ${url}`) }));
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  }, signedUrl);
  await expect.poll(() => crashes.join()).toContain('Could not load');
  await expect
    .poll(() => recordsOf('analytics').map(({ details }) => details))
    .toContainEqual(expect.objectContaining({ product_type: 'zibs', sub_event: 'close' }));

  const receipts = (app.service.control('ledger') as { receipt: string }[]).map(({ receipt }) => receipt);
  // The viewer's own token and the one that the password earned.
  expect([tokens.size, receipts.length]).toEqual([2, 2]);
  const secrets = [...tokens, ...signatures, ...receipts, PASSWORD, WRONG_PASSWORD, PHONE_NUMBER];
  const outlets = {
    analytics: recordsOf('analytics'),
    crashes,
    crashContext: await page.evaluate(() => window.vexoraHost.crashContext),
    console: await readConsole(),
  };
  for (const [name, outlet] of Object.entries(outlets)) {
    const text = JSON.stringify(outlet);
    const found = secrets.filter((secret) => text.includes(secret));
    expect(found, name).toEqual([]);
    // Six digits also occur within ids and times.
    expect(text, name).not.toMatch(new RegExp(`(?<![\\w.])${code}(?!\\w)`));
  }
}, 180_000);
