import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import { TOKEN_KEY } from '../../browser/device/account';
import type { ServiceRecord } from '../../service/records';
import { requireUser } from '../../service/world';
import { APP_ALONE, withApp } from './app';
import { SIZES } from './browser';
import { expectNoFindings } from './findings';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { webViewPageIn } from './web-view-page';

const app = withApp();
const PHONE_NUMBER = '2015550123';

const control = (name: string, input = {}) => app.service.control(name, input);
const recordsOf = (kind: string) => control('records', { kind }) as ServiceRecord[];
const messageOf = (page: Page, text: string) => page.getByTestId('chat-message').filter({ hasText: text });

/** Opens the app signed in, and collects the GraphQL requests of the app and its pages. */
async function openAs(login: string, path: string) {
  const page = await app.open('/appeals');
  await page.evaluate(([key, token]) => localStorage.setItem(key, token), [
    TOKEN_KEY,
    `${login}-token`,
  ] as const);
  const requests: { body: string; headers: Record<string, string> }[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/gql'))
      requests.push({ body: request.postData() ?? '', headers: request.headers() });
  });
  await page.goto(app.service.origin + path);
  const sent = (operation: string) =>
    requests.filter(({ body }) => body.includes(`"operationName":"${operation}"`));
  // Asked for as soon as the app knows who is signed in.
  await expect.poll(() => sent('SafetyNotifications_ListUsageLimit').length).toBeGreaterThan(0);
  return { page, frame: page.frameLocator('iframe'), sent };
}

const button = (where: Pick<Page, 'getByRole'>, name: string) =>
  where.getByRole('button', { name, exact: true });

/** Nothing may answer at the address, so this waits for the request and not for a page. */
async function expectOpensOutside(page: Page, press: () => Promise<void>, path: string): Promise<void> {
  const context = page.context();
  const [outside] = await Promise.all([
    context.waitForEvent('page'),
    context.waitForEvent('request', (request) => request.url().endsWith(path)),
    press(),
  ]);
  await outside.close();
}

async function rotate(page: Page, size: keyof typeof SIZES): Promise<void> {
  await page.setViewportSize(SIZES[size]);
  await webViewPageIn(page);
}

beforeEach(async () => {
  for (const name of ['forget-records', 'forget-challenges']) control(name);
  // Left open, the previous test's socket would count as this test's.
  await expect.poll(() => control('chat-readers', { channel: 'orla' })).toBe(0);
});

describe('ReportWizard', () => {
  async function reportMira(page: Page, text: string): Promise<void> {
    await expect.poll(() => control('chat-readers', { channel: 'orla' })).toBe(1);
    await expectPlaying(page.locator('video'));
    control('chat-say', { channel: 'orla', login: 'mira', text });
    await messageOf(page, text).getByTestId('chat-message-name').click();
    await page.getByTestId('chat-viewer-card-report').click();
  }

  it('reports a chatter once through a failure and a double tap, and blocks them, while the video plays on', async () => {
    const { page, frame, sent } = await openAs('me', '/theatre/orla');
    await reportMira(page, 'buy my apples');
    await webViewPageIn(page);
    await frame.getByText('Spam or scam').click();
    await frame.getByRole('textbox').fill('Sells apples');
    await expectOpensOutside(
      page,
      () => frame.getByText('Community guidelines').click(),
      '/community-guidelines',
    );
    control('next-answer', { operation: 'ReportContent', error: 'service error' });
    await button(frame, 'Send report').click();
    await frame.getByText('Your report could not be sent').waitFor();
    // Rotating rearranges the theatre under the wizard.
    await rotate(page, 'landscape');
    control('next-answer', { operation: 'ReportContent', delay: 1000 });
    await button(frame, 'Send report').evaluate((send: HTMLElement) => [send.click(), send.click()]);
    expect(await frame.getByRole('textbox').isEditable()).toBe(false);
    await frame.getByText('Thanks for telling us').waitFor();
    await rotate(page, 'portrait');
    await button(frame, 'Block Mira').click();
    // Escape closes the page's modal, and leaves the wizard open.
    await button(frame.getByRole('dialog'), 'Cancel').press('Escape');
    await frame.getByRole('dialog').waitFor({ state: 'detached' });
    await button(frame, 'Block Mira').click();
    // The viewer closes the wizard when the service has long registered the block.
    control('read-lag', { ms: 0 });
    await button(frame.getByRole('dialog'), 'Block').click();
    await frame.getByText("You won't see messages from Mira any more").waitFor();
    expect(sent('BlockUser')).toHaveLength(1);
    const { world } = app.service.context;
    const orla = requireUser(world, 'orla');
    const message = world.roomOf(orla.id).messages.find(({ text }) => text === 'buy my apples');
    expect(recordsOf('report')).toMatchObject([
      {
        name: expect.stringMatching(/^me reports mira/),
        details: {
          content: 'CHAT_REPORT',
          contentID: message?.id,
          channelID: orla.id,
          reasonID: 'spam',
          description: 'Sells apples',
        },
      },
    ]);
    const headers = { authorization: 'OAuth me-token', 'delegator-client-id': expect.any(String) };
    expect(sent('ReportContent')).toMatchObject([{ headers }, { headers }]);
    await expectPlaying(page.locator('video'));

    const readsBefore = sent('BlockedUsers').length;
    const refreshed = responseTo(page, 'BlockedUsers');
    await page.getByTestId('report-wizard-close').click();
    await (await refreshed).finished();
    control('chat-say', { channel: 'orla', login: 'noor', text: 'first' });
    await messageOf(page, 'first').waitFor();
    control('chat-say', { channel: 'orla', login: 'mira', text: 'pears too' });
    control('chat-say', { channel: 'orla', login: 'noor', text: 'quiet at last' });
    await messageOf(page, 'quiet at last').waitFor();
    expect(await messageOf(page, 'pears too').count()).toBe(0);
    expect(sent('BlockedUsers').length - readsBefore).toBe(1);
  });

  it('offers a retry after each kind of failed load, and back closes the wizard only', async () => {
    const { page, frame } = await openAs('noor', '/theatre/orla');
    control('portal-fault', { path: '/wv/report', status: 503 });
    control('portal-fault', { path: '/wv/report', cut: true });
    await reportMira(page, 'buy my plums');
    await button(page, 'Try again').click();
    await button(page, 'Try again').click();
    await frame.getByRole('textbox').press('Escape');
    await page.getByTestId('report-wizard').waitFor({ state: 'detached' });
    expect(page.url()).toContain('/theatre/orla');
  });
});

describe('ChallengeGatesHost', () => {
  const overlayOf = (page: Page) => page.getByTestId('challenge-gates-overlay');
  const lastCode = () =>
    (recordsOf('phone-code').at(-1)?.details as { code: string } | undefined)?.code ?? '';

  async function follow(login: string, challenge: object = {}) {
    const opened = await openAs(login, '/theatre/kestrel');
    control('require-challenge', { operation: 'FollowUser', ...challenge });
    await button(opened.page, 'Follow Kestrel').click();
    return opened;
  }

  async function sendNumber(page: Page): Promise<void> {
    await page.frameLocator('iframe').getByLabel('Phone number').waitFor();
    const challenge = await webViewPageIn(page);
    await challenge.getByLabel('Phone number').fill(PHONE_NUMBER);
    await button(challenge, 'Send code').click();
  }

  async function enterCode(page: Page, codeOf: () => string): Promise<void> {
    const field = page.frameLocator('iframe').getByLabel('Code', { exact: true });
    await field.waitFor();
    await field.fill(codeOf());
    await button(page.frameLocator('iframe'), 'Verify').click();
  }

  it('reverts a follow whose challenge is closed, and sends it again once when it is passed', async () => {
    const { page, frame, sent } = await follow('ada');
    await frame.getByLabel('Phone number').waitFor();
    await page.getByTestId('challenge-gates-close').click();
    await overlayOf(page).waitFor({ state: 'detached' });
    await button(page, 'Follow Kestrel').waitFor();
    // The viewer knows why: no request to try again.
    expect(await page.getByText("Couldn't follow").count()).toBe(0);
    await button(page, 'Follow Kestrel').click();
    await sendNumber(page);
    await enterCode(page, () => (lastCode() === '111111' ? '222222' : '111111'));
    await frame.getByText('That code is not correct').waitFor();
    await enterCode(page, lastCode);
    await overlayOf(page).waitFor({ state: 'detached' });
    await expect.poll(() => sent('FollowUser').length).toBe(3);
    await button(page, 'Following Kestrel').waitFor();
  });

  it("runs the password step, and ends on the viewer's own token without cookies", async () => {
    const { page, frame, sent } = await follow('noor', { reauth: true });
    await sendNumber(page);
    await frame.getByLabel('Password', { exact: true }).fill('guess');
    await button(frame, 'Continue').click();
    await frame.getByText('That password is not correct').waitFor();
    await frame.getByLabel('Password', { exact: true }).fill('noor-password');
    await button(frame, 'Continue').click();
    expect((await frame.getByLabel('Phone number').inputValue()).replace(/\D/g, '')).toBe(PHONE_NUMBER);
    expect(await page.evaluate((key) => localStorage.getItem(key), TOKEN_KEY)).toBe('noor-token');
    await button(frame, 'Send code').click();
    await enterCode(page, lastCode);
    await overlayOf(page).waitFor({ state: 'detached' });
    await expect.poll(() => sent('FollowUser').length).toBe(2);
    await expect
      .poll(() =>
        page
          .context()
          .cookies()
          .then((all) => all.filter(({ name }) => name === 'dravenne-user')),
      )
      .toEqual([]);
    await expect.poll(() => sent('CurrentUser').at(-1)?.headers.authorization).toBe('OAuth noor-token');
    await button(page, 'Following Kestrel').waitFor();
    const uploaded = JSON.stringify([recordsOf('analytics'), recordsOf('crash')]);
    expect(uploaded).not.toContain(PHONE_NUMBER);
    expect(uploaded).not.toContain('noor-token');
  });

  it("has the app's theme and viewer, though Android's web view runs the app's script late", async () => {
    control('ads', { on: true });
    control('feed-ads', { next: ['html'] });
    const page = await app.openAs('me', '/appeals');
    const delayScript = (ms: number) =>
      page.addInitScript((appScriptDelayMs) => Object.assign(window, { appScriptDelayMs }), ms);
    // After the document's own scripts, and before the modules.
    await delayScript(1);
    // For a signed-in viewer, the feed is dark all the same.
    await page.emulateMedia({ colorScheme: 'light' });
    await page.goto(app.service.origin + APP_ALONE);
    await page.getByTestId('feed-live').getByTestId('feed-ad-pill').first().click();
    const sheet = page.getByTestId('feed-ad-dsa-sheet');
    await sheet.frameLocator('iframe').locator('body.dark-theme').getByText('Advertiser: Lumo').waitFor();
    await sheet.getByRole('button', { name: 'Close' }).click();
    await sheet.waitFor({ state: 'detached' });
    control('ads', { on: false });

    await delayScript(1000);
    await page.goto(`${app.service.origin}/theatre/kestrel`);
    control('require-challenge', { operation: 'FollowUser' });
    await button(page, 'Follow Kestrel').click();
    await sendNumber(page);
    await enterCode(page, lastCode);
    await button(page, 'Following Kestrel').waitFor();
  });

  it('says so when the password step is aborted', async () => {
    const { page, frame } = await follow('mira', { reauth: true });
    await sendNumber(page);
    await button(frame, 'Cancel').click();
    await page.getByText('Please try again later').waitFor();
    await page.keyboard.press('Escape');
    await button(page, 'Follow Kestrel').waitFor();
  });

  it('shows an outright deny as a snackbar', async () => {
    const { page } = await follow('mira', { kind: 'outright-deny' });
    await page.getByText('An error occurred while trying to perform the action').first().waitFor();
    await button(page, 'Follow Kestrel').waitFor();
  });

  it("holds a chat message behind two challenges; sideways, a nudge's picture is beside its text", async () => {
    const { page, frame, sent } = await openAs('ada', '/?channel=orla');
    await expect.poll(() => control('chat-readers', { channel: 'orla' })).toBe(1);
    control('require-challenge', { operation: 'SendChatMessage', kind: 'nudge' });
    control('require-challenge', { operation: 'SendChatMessage' });
    await page.getByTestId('composer-input').fill('held back');
    await page.getByTestId('composer-send').click();
    const parts = frame.locator('[data-a-target="nudge-container"] > div');
    await parts.first().waitFor();
    await rotate(page, 'landscape');
    const isBeside = async () => {
      const [picture, text] = [await parts.nth(0).boundingBox(), await parts.nth(1).boundingBox()];
      return picture && text && picture.x + picture.width <= text.x;
    };
    await expect.poll(isBeside).toBe(true);
    expect((await parts.locator('img').boundingBox())?.width).toBe(88);
    await rotate(page, 'portrait');
    await button(frame, 'Continue anyway').click();
    await sendNumber(page);
    await enterCode(page, lastCode);
    await expect.poll(() => sent('SendChatMessage').length).toBe(3);
    await messageOf(page, 'held back').waitFor();
    expect(await messageOf(page, 'held back').count()).toBe(1);
  });
});

describe('SafetyNotificationListener', () => {
  it('replaces the stream with the usage limit, and comes back at the feed', async () => {
    const { page } = await openAs('ada', '/theatre/orla');
    await expectPlaying(page.locator('video'));
    control('usage-limit', { login: 'ada', title: 'Bedtime' });
    await page.getByText('Bedtime').waitFor();
    await page.locator('video').waitFor({ state: 'detached' });
    await page.keyboard.press('Escape');
    await page.getByRole('dialog').waitFor();
    await expectNoFindings(page);
    control('usage-limit', { login: 'ada', on: false });
    await page.getByTestId('feed-stream-orla').waitFor();
  });

  it("shows a restriction over the host's theatre only, until it is closed", async () => {
    control('restrict-account', { login: 'noor' });
    const { page } = await openAs('noor', '/');
    await page.getByTestId('feed-stream-orla').waitFor();
    await expectPlaying(page.locator('video').first());
    expect(await page.getByTestId('flc-error-modal').count()).toBe(0);

    await page.goto(`${app.service.origin}/?channel=orla`);
    // Only the address. Nothing answers there, and Chromium can crash when a busy page opens a tab that fails to load.
    const opened = await page.evaluateHandle(() => {
      const addresses: unknown[] = [];
      window.open = (address) => {
        addresses.push(address);
        return null;
      };
      return addresses;
    });
    await button(page, 'View Violation').click();
    await expect.poll(() => opened.jsonValue()).toEqual([expect.stringMatching(/\/appeals$/)]);
    const deleted = responseTo(page, 'DeleteNotification');
    await button(page.getByTestId('flc-error-modal'), 'Close').click();
    await deleted;
    await page.goto(`${app.service.origin}/theatre/orla`);
    await expectPlaying(page.locator('video'));
    expect(await page.getByTestId('flc-error-modal').count()).toBe(0);
  });
});
