import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();
beforeEach(
  () =>
    void app.service.control('set-flags', {
      'pemmaro-corvale': true,
      'Emberlow-Zelvane-Landscape-Availability-String': 'both',
      'Emberlow-Zelvane-Landscape': 'both',
    }),
);

async function openCorvale(channel: string): Promise<Page> {
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/${channel}?hasPortraitRendition=true`);
  await page.getByTestId('composer-closed').waitFor();
  return page;
}

/** Repeats a control until its line shows: the chat may not have joined yet. */
const sayUntilShown = (page: Page, testID: string, name: string, input: Record<string, string>) =>
  expect
    .poll(
      () => {
        app.service.control(name, input);
        return page.getByTestId(testID).count();
      },
      { interval: 1000, timeout: 20_000 },
    )
    .toBeGreaterThan(0);

it('gives an expanded Zelvane card the room of the transcript, except during an ad', async () => {
  app.service.control('zelvane-start', { channel: 'juniper' });
  const page = await openCorvale('juniper');
  await sayUntilShown(page, 'chat-message', 'chat-say', {
    channel: 'juniper',
    login: 'mira',
    text: 'all aboard',
  });
  const line = page.getByTestId('chat-message').last();
  await page.getByTestId('corvale-zelvane-chrome-toggle').click();
  await line.waitFor({ state: 'hidden' });

  app.service.control('ad-break', { login: 'juniper', seconds: 6, ads: 1 });
  await page.getByTestId('corvale-zelvane').waitFor({ state: 'hidden' });
  await line.waitFor();
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
  await line.waitFor({ state: 'hidden' });
});

it("opens the goal sheet from a goal's line, and from there the support panel", async () => {
  const page = await openCorvale('juniper');
  await sayUntilShown(page, 'chat-creatorgoal-line', 'goal-sub', { channel: 'juniper' });
  await page.getByTestId('chat-creatorgoal-line').last().click();
  await page.getByText(/^New Subs Goal: \d+ \/ 20$/).waitFor();
  await page.getByTestId('corvale-creator-goal-sheet-cta-subscribe').click();
  await page.getByTestId('support-sheet').waitFor();
  expect(await page.getByTestId('corvale-creator-goal-sheet-body').count()).toBe(0);
});

it('shows a running Zelvane in the landscape player, and opens its card in the column', async () => {
  app.service.control('zelvane-start', { channel: 'orla' });
  app.service.control('zelvane-contribute', { channel: 'orla', kind: 'cheer', amount: 400 });
  const page = await app.openAs('me', '/theatre/orla', 'landscape');
  await page.getByTestId('chat-panel').waitFor();
  await page.getByTestId('player-controls-minimize').waitFor({ state: 'attached' });
  await page.mouse.dblclick(280, 110);
  await page.getByTestId('one-chat-box').waitFor();
  const banner = page.getByTestId('player-zelvane-banner');
  await banner.getByText('Level 1 · 25%').waitFor();
  expect(await page.getByTestId('mini-events-pill').getByText('Zelvane').count()).toBe(0);
  await page.getByTestId('player-zelvane-shrink').click();
  await page.getByTestId('player-zelvane-pill').click();
  await banner.getByRole('button', { name: /^Open Zelvane/ }).click();
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
});
