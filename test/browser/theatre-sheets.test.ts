import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).last().click();
const pressBack = (page: Page) => page.keyboard.press('Escape');

/** Taps one of the player's buttons, which hide by themselves. */
async function tapControl(page: Page, name: string): Promise<void> {
  const button = page.getByTestId(`player-controls-${name}`);
  await expect
    .poll(
      async () => {
        if (!(await button.isVisible())) await page.mouse.click(100, 170);
        return button.click({ timeout: 2000 }).then(
          () => true,
          () => false,
        );
      },
      { timeout: 30_000 },
    )
    .toBe(true);
}

async function closesWithBack(page: Page, testID: string): Promise<void> {
  await page.getByTestId(testID).waitFor();
  await pressBack(page);
  await page.getByTestId(testID).waitFor({ state: 'hidden' });
}

describe('the Corvale stage', () => {
  it('opens the drops panel and the chatters, and closes each with the back button', async () => {
    app.service.control('set-flags', { 'pemmaro-corvale': true });
    app.service.control('drops', { channel: 'juniper', campaigns: ['watch'] });
    const page = await app.openAs('me', '/appeals');
    await skipCorvaleFirstRun(page);
    await page.goto(`${app.service.origin}/theatre/juniper?hasPortraitRendition=true`);
    await tap(page, 'corvale-channel-avatar');
    await page.getByTestId('corvale-metadata-sheet').getByTestId('viewer-stats-viewers').click();
    await closesWithBack(page, 'community-chatters');

    await tapControl(page, 'more');
    await tap(page, 'theatre-more-drops');
    await closesWithBack(page, 'drops-panel-subtitle');
    await page.getByTestId('corvale-chat-band').waitFor();
  });
});

describe('the classic stage', () => {
  it("reports the viewer's subscription history with a tap on Subscribe", async () => {
    const page = await app.openAs('me', '/theatre/orla');
    // The history loads after the button shows, so an early tap reports none.
    async function reportedByTap(): Promise<string> {
      await tap(page, 'support-subscribe');
      await closesWithBack(page, 'support-sheet');
      return JSON.stringify(app.service.control('records', { kind: 'analytics', name: 'subscribe_button' }));
    }
    await expect.poll(reportedByTap, { timeout: 45_000 }).toContain('"cumulative_tenure_months":0');
  });

  it('names the channel under the player during an ad break', async () => {
    const page = await app.openAs('me', '/theatre/orla');
    await page.getByTestId('chat-panel').waitFor();
    app.service.control('ad-break', { login: 'orla', seconds: 6, ads: 1 });
    const banner = page.getByTestId('welcome-banner');
    await banner.getByText('Orla is back after this ad break').waitFor();
    await banner.waitFor({ state: 'detached' });
  });
});
