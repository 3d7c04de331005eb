import type { Page, Route } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { SIZES } from './browser';
import { expectNoFindings } from './findings';
import { logIn } from './portal-tab';

const app = withApp();

const settings = (values: Record<string, unknown>) => app.service.control('set-page-settings', values);

beforeEach(() => {
  settings({
    otp_challenge_countries: [],
    social_auth_countries_login: ['ROW'],
    social_auth_countries_signup: ['ROW'],
    social_auth_orvane_login: true,
    social_auth_orvane_signup: true,
  });
});

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

async function passAgeStep(page: Page) {
  await press(page, 'Sign up');
  await page.getByLabel('Date of birth').fill('1999-05-04');
  await expectNoFindings(page);
  await page.getByRole('button', { name: 'Confirm' }).dblclick();
  await page.getByText('Your age is confirmed.').first().waitFor();
  await page.getByText("You're logged in").waitFor();
}

it('Auth pages: refuse a wrong password and an unknown name, warn of caps lock, ignore a foreign `next`', async () => {
  const page = await app.open('/wv/auth/login#next=//evil.example');
  await logIn(page, 'me', 'guess');
  await page.getByText('That password is not correct.').waitFor();
  await page.evaluate(() => document.dispatchEvent(new KeyboardEvent('keydown', { modifierCapsLock: true })));
  await page.getByText('Caps lock is on.').waitFor();
  await logIn(page, 'nobody_here', 'guess');
  await page.getByText('This username does not exist.').waitFor();
  await logIn(page, 'me', 'me-password');
  await page.getByText("You're logged in").waitFor();
});

it('Auth pages: scroll to a failure on a phone held sideways', async () => {
  const page = await app.open('/wv/auth/login', 'landscape');
  await page.route('**/oauth2/password', (route) => route.abort());
  await logIn(page, 'me', 'me-password');
  const failure = page.getByRole('alert').filter({ hasText: 'Something went wrong' });
  await failure.waitFor();
  const lowerEdge = () => failure.evaluate((notice) => notice.getBoundingClientRect().bottom);
  await expect.poll(lowerEdge).toBeLessThan(SIZES.landscape.height);
});

it('Auth pages: ask for a one-time code where the settings want one', async () => {
  settings({ otp_challenge_countries: ['ROW'] });
  const page = await app.open('/wv/auth/login');
  await logIn(page, 'ada', 'ada-password');
  await page.getByLabel('Code').waitFor();
  const [sent] = app.service.control('records', { kind: 'login-code' }) as [ServiceRecord];
  await page.getByLabel('Code').fill((sent.details as { code: string }).code);
  await press(page, 'Continue');
  await page.getByText('Welcome, Ada').waitFor();
});

it('Auth pages: sign up an account that can log in and chat', async () => {
  const page = await app.open('/wv/auth/signup');
  for (const [name, message] of Object.entries({
    abc: 'between 4 and 25',
    _abcd: 'alphanumeric',
    orla: 'unavailable',
  })) {
    await page.getByLabel('Username').fill(name);
    await page.getByLabel('Email').focus();
    await page.getByText(message).waitFor();
  }
  await page.getByLabel('Username').fill('Quince_9');
  await page.getByLabel('Password').fill('plums & damsons');
  await page.getByLabel('Email').fill('quince@example.org');
  await expectNoFindings(page);
  await press(page, 'Sign up');
  await page.getByLabel('Date of birth').fill(`${new Date().getFullYear() - 5}-01-01`);
  await press(page, 'Confirm');
  await page.getByText("You can't sign up yet").waitFor();
  await press(page, 'Back to Sign Up');
  await passAgeStep(page);

  const approval = await page.request.get(`${app.service.origin}/activate`);
  expect(await approval.text()).toContain('value="quince_9"');

  await page.goto(`${app.service.origin}/wv/auth/login`);
  await logIn(page, 'quince_9', 'quince_9-password');
  await page.getByText('That password is not correct.').waitFor();
  const granted = page.waitForResponse('**/oauth2/password');
  await logIn(page, 'quince_9', 'plums & damsons');
  const { access_token: token } = await (await granted).json();

  const { world } = app.service.context;
  const channelID = world.userByLogin('orla')?.id ?? '';
  const query = `mutation { sendChatMessage(input: { channelID: "${channelID}", message: "hello" }) { dropReason } }`;
  await page.request.post(`${app.service.origin}/gql`, {
    headers: { Authorization: `OAuth ${token}` },
    data: { query },
  });
  expect(world.roomOf(channelID).messages.at(-1)).toMatchObject({ login: 'quince_9', text: 'hello' });
});

it("Auth pages: return from a provider to `next`, and refuse a result that they didn't ask for", async () => {
  const page = await app.open('/wv/auth/login#state=planted&code=ada-code');
  await page.getByText("That sign-in didn't finish").waitFor();
  await page.goto(`${app.service.origin}/wv/auth/login?again#next=/wv/report?channel-login=orla`);
  await press(page, 'Continue with Orvane');
  await page.getByText('Continue as me').click();
  await page.getByText('Impersonation').waitFor();
});

it('Auth pages: sign up a newcomer from a provider without a password, once though the response was lost', async () => {
  const page = await app.open('/wv/auth/login');
  const comeFromProvider = async () => {
    await press(page, 'Continue with Orvane');
    await page.getByText('Continue as a newcomer').click();
  };
  const signUp = async () => {
    await press(page, 'Sign up');
    await page.getByLabel('Date of birth').fill('1999-05-04');
    await press(page, 'Confirm');
  };
  await comeFromProvider();
  await page.getByText('Pick a username').waitFor();
  await page.getByLabel('Username').fill('Damson_7');
  const loseResponse = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/oauth2/signup', loseResponse, { times: 1 });
  await signUp();
  await page.getByText('Something went wrong').waitFor();
  await signUp();
  await page.getByText('That sign-in has expired').waitFor();
  await comeFromProvider();
  await page.getByText('Welcome, Damson_7').waitFor();
});

it('splits a whole international number on the challenge page', async () => {
  app.service.control('set-country', { country: 'US' });
  const page = await app.open(
    '/wv/auth/login#next=%2Fwv%2Fuser-challenge%23challengeId%3D1%26challengeKind%3Dphone-verification',
  );
  await logIn(page, 'me', 'me-password');
  await page.getByLabel('Phone number').fill('+31612345678');
  await expect.poll(() => page.getByLabel('Phone number').inputValue()).toBe('06 12345678');
  await expect.poll(() => page.getByLabel('Country').inputValue()).toBe('NL');
});
