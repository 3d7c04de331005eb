import type { Page } from 'playwright-core';
import { it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { openComposer } from './composer';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

async function openChannel(login: string): Promise<Page> {
  const page = await app.openAs('me', `/?channel=${login}`);
  await app.waitForListener('watch-streaks');
  return page;
}

it('completes a goal though the response is lost, then unlocks a modified emote and shares it', async () => {
  app.service.control('points', { channel: 'orla', balance: 5000 });
  const page = await openChannel('orla');
  await tap(page, 'chat-tray-button-points');
  await tap(page, 'reward-center-ftue-get-started');
  await tap(page, 'community-goal-900-night');
  await page.getByTestId('community-goal-contribute-small').waitFor();
  // Nothing is given to another purpose before the viewer has seen it.
  app.service.control('community-goal', { channel: 'orla', title: 'A new car for me' });
  await page.getByTestId('community-goal-contribute-small').waitFor({ state: 'detached' });
  await tap(page, 'community-goal-changed-try-again');
  app.service.control('next-answer', { operation: 'ContributeCommunityGoal', after: true });
  await tap(page, 'community-goal-contribute-max');
  await page.getByTestId('confetti-overlay').waitFor();
  await page.getByTestId('community-goal-balance').getByText('4,500').waitFor();
  await tap(page, 'community-goal-done');

  await tap(page, 'reward-tile-900:CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK');
  await tap(page, 'emote-choice-9001');
  await tap(page, 'emote-choice-9001_CR');
  await tap(page, 'emote-unlock-confirm-button');
  await tap(page, 'emote-unlock-share');
  await page.getByTestId('emote-unlock-sheet').waitFor({ state: 'detached' });
  await page.getByTestId('chat-panel').getByText('orlaWave_CR').waitFor();
});

it('withdraws the callout of a recovered streak, and shares a milestone though the response is lost', async () => {
  const page = await openChannel('orla');
  const suspended = page.getByTestId('watch-streak-suspended-callout');
  app.service.control('streak', { event: 'suspend' });
  await suspended.waitFor();
  app.service.control('streak', { event: 'recover' });
  await suspended.waitFor({ state: 'detached' });

  app.service.control('streak', { event: 'milestone' });
  await tap(page, 'generic-callout-action');
  await page.getByTestId('watch-streak-share-tray').waitFor();
  const field = await openComposer(page);
  await field.fill('Five evenings');
  app.service.control('next-answer', { operation: 'ShareMilestone', after: true });
  await field.press('Enter');
  await page.getByTestId('watch-streak-share-tray').waitFor({ state: 'detached' });
  await page.getByTestId('chat-viewermilestone-line').getByText('Five evenings').waitFor();
});

it('keeps the sheets of the points tray through a rotation of the vertical stage, above the tray', async () => {
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  app.service.control('weekly-visit', { channel: 'tamsin' });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/tamsin?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  await tap(page, 'chat-tray-button-points');
  for (const { sheet, opener, closer } of [
    // The introduction opens with the tray.
    { sheet: 'channel-points-ftue-sheet', closer: 'reward-center-ftue-get-started' },
    { sheet: 'weekly-rewards-menu', opener: 'weekly-rewards-footer' },
    { sheet: 'earn-rates', opener: 'earn-rates-button' },
    { sheet: 'channel-points-options', opener: 'channel-points-header-options' },
  ]) {
    if (opener) await tap(page, opener);
    await page.getByTestId(sheet).waitFor();
    await page.setViewportSize(SIZES.landscape);
    await page.getByTestId('classic-stage').waitFor();
    await page.getByTestId(sheet).waitFor();
    await page.setViewportSize(SIZES.portrait);
    await page.getByTestId('corvale-chat-band').waitFor();
    if (closer) await tap(page, closer);
    else await page.keyboard.press('Escape');
    await page.getByTestId(sheet).waitFor({ state: 'detached' });
    await page.getByTestId('channel-points-tray').waitFor();
  }
});
