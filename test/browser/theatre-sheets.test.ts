import type { Page } from 'playwright-core';
import { describe, expect, it, onTestFinished } from 'vitest';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';
import { pressControl } from './player-controls';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).last().click();
const pressBack = (page: Page) => page.keyboard.press('Escape');

async function closesWithBack(page: Page, testID: string): Promise<void> {
  await page.getByTestId(testID).waitFor();
  await pressBack(page);
  await page.getByTestId(testID).waitFor({ state: 'hidden' });
}

const STAGES = ['classic', 'corvale'] as const;

async function openStage(stage: (typeof STAGES)[number], channel: string): Promise<Page> {
  app.service.control('set-flags', { 'pemmaro-corvale': stage === 'corvale', pemmaro_emote_leveling: true });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/${channel}?hasPortraitRendition=true`);
  await page.getByTestId(`${stage}-stage`).getByTestId('chat-panel').waitFor();
  return page;
}

describe.each(STAGES)('the back button on the %s stage', (stage) => {
  const isCorvale = stage === 'corvale';

  it('closes the guests and the legendary emotes', async () => {
    const page = await openStage(stage, 'tamsin');
    if (isCorvale) await tap(page, 'corvale-channel-avatar');
    await tap(page, isCorvale ? 'corvale-collaboration-pill' : 'collaboration-cohost-button');
    await closesWithBack(page, isCorvale ? 'corvale-collaboration-sheet' : 'collaboration-sheet');

    await tap(page, 'chat-tray-button-emote');
    await tap(page, 'emote-picker-collection');
    await closesWithBack(page, 'legendary-emotes-sheet-progress');
    await closesWithBack(page, 'emote-picker-tray');
  });

  it('closes the ad transparency sheet', async () => {
    const login = isCorvale ? 'tamsin' : 'marlow';
    const page = await openStage(stage, login);
    app.service.control('ad-break', { login, seconds: 60, ads: 1 });
    await tap(page, 'theatre-ad-dsa-chip');
    await closesWithBack(page, 'theatre-ad-dsa-sheet');
    await page.getByTestId('theatre-ad-dsa-chip').waitFor();
  });
});

describe('the Corvale stage', () => {
  it('puts the leaderboard under the player in split view, and opens the extensions', async () => {
    app.service.control('set-flags', { 'pemmaro-corvale-split-view': true });
    onTestFinished(() => void app.service.control('set-flags', { 'pemmaro-corvale-split-view': false }));
    app.service.control('leaderboards', { channel: 'orla' });
    const page = await openStage('corvale', 'orla');
    await page.getByTestId('channel-leaderboard').waitFor();
    expect(await page.getByTestId('corvale-leaderboard-trophy').count()).toBe(0);
    await pressControl(page, 'player-controls-more');
    await tap(page, 'theatre-more-extensions');
    await closesWithBack(page, 'extensions-sheet');
    await page.getByTestId('corvale-chat-band').waitFor();
  });

  it('opens the drops panel and the chatters, and closes each with the back button', async () => {
    app.service.control('drops', { channel: 'juniper', campaigns: ['watch'] });
    const page = await openStage('corvale', 'juniper');
    await tap(page, 'corvale-channel-avatar');
    await page.getByTestId('corvale-metadata-sheet').getByTestId('viewer-stats-viewers').click();
    await closesWithBack(page, 'community-chatters');

    await pressControl(page, 'player-controls-more');
    await tap(page, 'theatre-more-drops');
    await closesWithBack(page, 'drops-panel-subtitle');
    await page.getByTestId('corvale-chat-band').waitFor();
  });
});

describe('the classic stage', () => {
  it('closes the co-streamers with the back button', async () => {
    const page = await openStage('classic', 'kestrel');
    await page.getByTestId('channel-metadata').getByTestId('viewer-stats-viewers').click();
    await closesWithBack(page, 'costreamers-sheet');
    await page.getByTestId('chat-panel').waitFor();
  });

  it("reports the viewer's subscription history with a tap on Subscribe", async () => {
    const page = await app.openAs('me', '/theatre/orla');
    // The history loads after the button shows, so an early tap reports none.
    async function reportedByTap(): Promise<string> {
      await tap(page, 'support-subscribe');
      await closesWithBack(page, 'support-sheet');
      return app.tracked(page, 'subscribe_button');
    }
    await expect.poll(reportedByTap).toContain('"cumulative_tenure_months":0');
  });

  it('names the channel under the player during an ad break', async () => {
    const page = await app.openAs('me', '/theatre/orla');
    await page.getByTestId('chat-panel').waitFor();
    app.service.control('ad-break', { login: 'orla', seconds: 10, ads: 1 });
    const banner = page.getByTestId('welcome-banner');
    await banner.getByText('Orla is back after this ad break').waitFor();
    await banner.waitFor({ state: 'detached' });
  });
});
