import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { logIn } from './portal-tab';
import { withSpecimens } from './specimens';

const specimens = withSpecimens();

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const press = (page: Page, name: string) => button(page, name).click();

const shows = (page: Page, name: string, text: string) =>
  page.locator(`[data-value="${name}"]`).filter({ hasText: text }).waitFor();

const control = (page: Page, name: string, data: object) =>
  page.request.post(new URL(`/control/${name}`, page.url()).href, { data });

async function openSignedIn(): Promise<Page> {
  const page = await specimens.open('scene=chat');
  await press(page, 'Log in to get banners');
  await logIn(page, 'me', 'me-password');
  await shows(page, 'campaign', 'gift-week');
  return page;
}

it('Chat scene: empties the callouts in another channel, and puts a suggested emote into the input', async () => {
  const page = await openSignedIn();
  await press(page, 'Queue a resub');
  await press(page, 'Jump the queue');
  await press(page, 'Pin');
  await shows(page, 'pinned', 'emote-leveling-collection');
  await press(page, 'Go to marlow');
  await shows(page, 'queue', 'empty');
  await shows(page, 'pinned', 'nothing');

  await page.getByLabel('Chat message').fill('hello');
  await press(page, 'Grinny');
  expect(await page.locator('input:focus').inputValue()).toBe('hello Grinny');
});

it('Chat scene: remembers a dismissed banner and a seen first-run prompt after a reload', async () => {
  const page = await openSignedIn();
  await press(page, 'Dismiss the banner');
  await control(page, 'play', { event: 'call-started', channel: 'orla' });
  await page.reload();
  await shows(page, 'campaign', 'nimbo-trial');
  await press(page, 'Got it');
  await page.reload();
  await shows(page, 'call', 'example-call');
  expect(await button(page, 'Got it').count()).toBe(0);
});

it('Chat scene: follows a poll, and shows the error banner for a failed vote', async () => {
  const page = await openSignedIn();
  await control(page, 'perform', { scene: 'poll', channel: 'orla', seconds: 120 });
  await control(page, 'next-answer', { operation: 'PortalVoteInPoll', error: 'service error' });
  const vote = page.getByRole('button', { name: /^Vote:/ }).first();
  await vote.click();
  const banner = page.getByRole('alert').filter({ hasText: 'Try again in a moment.' });
  await banner.getByRole('button', { name: 'Close' }).click();
  await vote.click();
  await shows(page, 'offers to vote again', 'false');
  await vote.click();
  await page.getByRole('alert').filter({ hasText: 'TOKENS_REQUIRED' }).waitFor();
});
