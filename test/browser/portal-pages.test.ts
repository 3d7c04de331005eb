import type { FrameLocator, Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { SIZES } from './browser';
import { seriousFindings } from './findings';

const app = withApp();
const SOON = { timeout: 10_000 };
const TOKEN_KEY = 'keys/tv.vexora.rn.auth';

beforeEach(() => {
  for (const name of ['forget-records', 'forget-challenges', 'forget-answers']) app.service.control(name);
});

const records = (kind: string, name?: string) =>
  (app.service.control('records', { kind, name }) as ServiceRecord[]).map(({ details }) => details);

const button = (place: Page | FrameLocator, name: string) => place.getByRole('button', { name, exact: true });

/** Opens a channel as "me", and lists the GraphQL operations from then on: the app's and the pages'. */
async function openChannel(channel: string) {
  const page = await app.open('/service');
  await page.evaluate((key) => localStorage.setItem(key, 'viewer-token'), TOKEN_KEY);
  const operations: { name: string; headers: Record<string, string> }[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/gql')) return;
    for (const { operationName } of [request.postDataJSON()].flat()) {
      operations.push({ name: operationName, headers: request.headers() });
    }
  });
  await page.goto(`${app.service.origin}/theatre/${channel}`);
  await expect.poll(() => app.service.control('chat-readers', { channel }), SOON).toBe(1);
  const sent = (name: string) => operations.filter((operation) => operation.name === name);
  return { page, portal: page.frameLocator('iframe'), sent };
}

async function reportChatter(page: Page, login: string) {
  app.service.control('chat-say', { channel: 'orla', login, text: 'buy my apples' });
  await page
    .getByTestId('chat-message')
    .filter({ hasText: 'apples' })
    .last()
    .getByTestId('chat-message-name')
    .click();
  await page.getByTestId(/^chat-viewer-card.*-report$/).click();
}

async function say(page: Page, text: string) {
  await page.getByTestId('composer-closed').click();
  await page.getByTestId('chat-rules-accept').click();
  await page.locator('[data-testid=composer-input]:focus').fill(text);
  await page.keyboard.press('Enter');
}

async function enterNumber(portal: FrameLocator) {
  await portal.getByLabel('Phone number').fill('06 12345678');
  await button(portal, 'Send code').click();
}

async function enterCode(portal: FrameLocator) {
  await portal.getByText('Enter the code').waitFor();
  await portal.getByLabel('Code').fill((records('phone-code').at(-1) as { code: string }).code);
  await button(portal, 'Verify').click();
}

it('reports a chatter once through a failure and a double tap, then blocks them', async () => {
  const { page, portal, sent } = await openChannel('orla');
  await reportChatter(page, 'mira');
  await portal.getByText('Spam or scam').click();
  await portal.getByLabel('Details').fill('Apples, all evening');

  const opened = page.context().waitForEvent('page');
  await portal.getByRole('link', { name: 'Community guidelines' }).click();
  await (await opened).getByText('Be kind').waitFor();
  await (await opened).close();

  app.service.control('next-answer', { operation: 'ReportContent', error: 'service error' });
  await button(portal, 'Send report').click();
  await portal.getByText('Your report could not be sent').waitFor();
  await button(portal, 'Send report').evaluate((send: HTMLElement) => [send.click(), send.click()]);
  await portal.getByText('Thanks for telling us').waitFor();
  expect(records('report')).toMatchObject([
    { content: 'CHAT_REPORT', reasonID: 'spam', description: 'Apples, all evening' },
  ]);
  const headers = { authorization: 'OAuth viewer-token', 'delegator-client-id': expect.any(String) };
  expect(sent('ReportContent')).toMatchObject([{ headers }, { headers }]);

  await button(portal, 'Block Mira').click();
  await button(portal, 'Block').click();
  await portal.getByText('You blocked Mira').waitFor();
  const readsBefore = sent('BlockedUsers').length;
  const reread = page.waitForResponse(
    (response) => response.request().postData()?.includes('BlockedUsers') ?? false,
  );
  await page.getByTestId('report-wizard-close').click();
  await reread;
  await page.getByTestId('report-wizard').waitFor({ state: 'detached' });
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'pears, then' });
  app.service.control('chat-say', { channel: 'orla', login: 'noor', text: 'quiet at last' });
  await page.getByText('quiet at last').waitFor();
  expect(await page.getByText('pears, then').count()).toBe(0);
  expect(sent('BlockedUsers')).toHaveLength(readsBefore + 1);
});

it('offers another try after a report page that failed to load', async () => {
  const { page, portal } = await openChannel('orla');
  app.service.control('portal-fault', { path: '/wv/report', status: 503 });
  app.service.control('portal-fault', { path: '/wv/report', cut: true });
  await reportChatter(page, 'noor');
  await button(page, 'Try again').click();
  await button(page, 'Try again').click();
  await portal.getByText('What happened?').waitFor();
});

it('sends a follow again once the phone is verified, and not after the challenge is closed', async () => {
  app.service.control('require-challenge', { operation: 'FollowUser' });
  const { page, portal, sent } = await openChannel('kestrel');
  await page.getByRole('button', { name: /^Follow/ }).click();
  await page.getByTestId('challenge-gates-close').click();
  await page.getByTestId('challenge-gates-overlay').waitFor({ state: 'detached' });

  await page.getByRole('button', { name: /^Follow/ }).click();
  await enterNumber(portal);
  await portal.getByText('Enter the code').waitFor();
  const { code } = records('phone-code').at(-1) as { code: string };
  await portal.getByLabel('Code').fill(code === '111111' ? '222222' : '111111');
  await button(portal, 'Verify').click();
  await portal.getByText('That code is not correct').waitFor();
  await enterCode(portal);
  await page.getByTestId('challenge-gates-overlay').waitFor({ state: 'detached' });
  const { world } = app.service.context;
  const isFollowing = () =>
    world.follows.get(world.userByLogin('me')?.id ?? '')?.has(world.userByLogin('kestrel')?.id ?? '');
  await expect.poll(isFollowing, SOON).toBe(true);
  expect(sent('FollowUser')).toHaveLength(3);
});

it('asks for the password between number and code, and leaves the session as it was', async () => {
  app.service.control('require-challenge', { operation: 'SendChatMessage', reauth: true });
  const { page, portal } = await openChannel('orla');
  await say(page, 'hello there');
  await enterNumber(portal);
  await portal.getByLabel('Password').fill('guess');
  await button(portal, 'Continue').click();
  await portal.getByText('That password is not correct').waitFor();
  await portal.getByLabel('Password').fill('me-password');
  await button(portal, 'Continue').click();

  expect(await portal.getByLabel('Phone number').inputValue()).toBe('612345678');
  await button(portal, 'Send code').click();
  await enterCode(portal);
  await page.getByTestId('chat-message').filter({ hasText: 'hello there' }).waitFor();
  expect(await page.evaluate((key) => localStorage.getItem(key), TOKEN_KEY)).toBe('viewer-token');
  await expect.poll(() => page.evaluate(() => document.cookie), SOON).not.toContain('dravenne-user');
  expect(JSON.stringify([records('analytics'), records('crash')])).not.toMatch(/12345678|viewer-token/);
});

it('gives up after a cancelled password step', async () => {
  app.service.control('require-challenge', { operation: 'SendChatMessage', reauth: true });
  const { page, portal } = await openChannel('orla');
  await say(page, 'hello again');
  await enterNumber(portal);
  await button(portal, 'Cancel').click();
  await page.getByText('Please try again later').waitFor();
});

it("puts a nudge's picture beside its text when sideways, and sends the message on request", async () => {
  app.service.control('require-challenge', { operation: 'SendChatMessage', kind: 'nudge' });
  const { page, portal } = await openChannel('orla');
  await say(page, 'you again');
  await portal.getByText('Take a moment').waitFor();
  await page.setViewportSize(SIZES.landscape);
  await expect.poll(async () => (await portal.locator('img').boundingBox())?.width, SOON).toBe(88);
  const [picture, title] = [
    await portal.locator('img').boundingBox(),
    await portal.getByRole('heading').boundingBox(),
  ];
  expect(title?.x).toBeGreaterThan((picture?.x ?? 0) + 88);
  await button(portal, 'Continue anyway').click();
  await page.getByTestId('challenge-gates-overlay').waitFor({ state: 'detached' });
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('chat-message').filter({ hasText: 'you again' }).waitFor();
});

it.each(['light', 'dark'])('works in a plain tab, in the %s theme', async (theme) => {
  const path = '/wv/report?channel-login=orla&contentType=USER_REPORT';
  const page = await app.open(`${path}&tt_medium=x#theme=${theme}`);
  await expect.poll(() => page.url(), SOON).toBe(`${app.service.origin}${path}#theme=${theme}`);
  await expect.poll(() => records('analytics', 'benchmark_complete_transition'), SOON).toHaveLength(1);
  expect(records('analytics', 'pageview')).toMatchObject([{ location: 'report_wizard', medium: 'x' }]);

  await button(page, 'Log in').click();
  await page.getByLabel('Username').fill('ada');
  expect(await seriousFindings(page)).toEqual([]);
  await page.getByLabel('Password').fill('ada-password');
  await button(page, 'Continue').click();
  await page.getByText('Impersonation').waitFor();
  expect(await page.evaluate(() => document.body.classList.contains('dark-theme'))).toBe(theme === 'dark');
  expect(await seriousFindings(page)).toEqual([]);
  await page.getByText('Impersonation').click();
  await button(page, 'Send report').click();
  await page.getByText('Thanks for telling us').waitFor();
});

it("boots in the document's order, keeps the app's namespace, and names an unknown address", async () => {
  const page = await app.open('/service');
  await page.addInitScript(() => Object.assign(window, { __vexoraPortals: { theme: 'light' } }));
  await page.goto(`${app.service.origin}/wv/dev-only-page#theme=pink`);
  await page.getByText("This page doesn't exist").waitFor();
  expect(
    await page.evaluate(() => [
      performance.getEntriesByType('mark').map(({ name }) => name),
      Reflect.get(window, '__dravenneSupportsScriptSyntaxLevel'),
      Reflect.get(window, '__eppoConfig')?.flags !== undefined,
      Reflect.get(window, '__vexoraPortals'),
      document.body.classList.contains('dark-theme'),
    ]),
  ).toEqual([['html:head', 'html:body', 'html:end'], true, true, { theme: 'light' }, false]);
});

it.each(['portals', 'login'])('offers a retry when the chunk "%s" fails to load', async (chunk) => {
  const page = await app.open('/service');
  await page.route(`**/assets/${chunk}-*.js`, (route) => route.abort());
  await page.goto(`${app.service.origin}/wv/auth/login`);
  await button(page, 'Try again').waitFor();
  await page.unrouteAll();
  await button(page, 'Try again').click();
  await page.getByLabel('Username').waitFor();
});
