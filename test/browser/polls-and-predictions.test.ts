import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { responseTo } from './responses';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

it('Predictions: stakes from the card after the terms, and keeps the checkout open to the payout', async () => {
  app.service.control('perform', { scene: 'prediction', channel: 'pax', seconds: 600 });
  const page = await app.openAs('me', '/?channel=pax');
  await app.waitForListener('predictions-user');
  await tap(page, 'highlight-community-prediction-open');
  const expectInLandscape = async (testID: string) => {
    await page.setViewportSize(SIZES.landscape);
    const button = page.getByTestId(testID);
    await expect.poll(async () => (await button.boundingBox())?.y).toBeLessThan(SIZES.landscape.height - 30);
  };
  await expectInLandscape('prediction-quick-1');
  await page.setViewportSize(SIZES.portrait);
  await tap(page, 'prediction-custom-0');
  await page.getByTestId('prediction-amount').fill('200');
  await expectInLandscape('prediction-amount-submit');
  await page.setViewportSize(SIZES.portrait);
  await tap(page, 'prediction-amount-submit');
  await page.getByRole('button', { name: 'Cast Prediction' }).click();
  await page.getByText('200 spent').waitFor();
  await page.getByTestId('prediction-balance').getByText('640').waitFor();

  app.service.control('prediction-lock', { channel: 'pax' });
  await page.getByText('Waiting for result').waitFor();
  await page.getByTestId('highlight-community-prediction').waitFor({ state: 'detached' });
  app.service.control('prediction-end', { channel: 'pax', winner: 1 });
  await page.getByTestId('prediction-checkout').getByText('You win').waitFor();
  await page.getByTestId('highlight-community-prediction').getByText('You win').waitFor();
  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('community-highlight-compact-text').getByText('You win').waitFor();
});

it('Predictions: an open checkout shows the result that was missed, also after the next prediction', async () => {
  const control = (name: string, input = {}) => app.service.control(name, { channel: 'pax', ...input });
  control('perform', { scene: 'prediction', seconds: 600 });
  const page = await app.openAs('me', '/?channel=pax');
  await app.waitForListener('predictions-user');
  await tap(page, 'highlight-community-prediction-open');
  await page.getByTestId('prediction-quick-1').waitFor();
  control('push-drop');
  control('prediction-end', { winner: 1 });
  control('play', { event: 'prediction-start' });
  control('play', { event: 'prediction-result' });
  await page.getByTestId('prediction-checkout').getByText('Prediction just ended').waitFor();
});

it('Polls: remembers a vote and a dismissal through a reload', async () => {
  app.service.control('perform', { scene: 'poll', channel: 'orla', seconds: 600 });
  const page = await app.openAs('me', '/?channel=orla');
  await tap(page, 'highlight-channel-poll-title');
  await page.getByRole('radio').first().click();
  await tap(page, 'highlight-channel-poll-vote');
  await tap(page, 'highlight-channel-poll-cp-vote');
  const question = page.getByTestId('highlight-channel-poll-vote-again-action');
  await question.waitFor();
  // The question was about another price.
  app.service.control('poll-cost', { channel: 'orla', cost: 150 });
  await question.waitFor({ state: 'detached' });
  await tap(page, 'highlight-channel-poll-cp-vote');
  await page.getByText('Each further vote costs 150').waitFor();
  await question.click();
  await page.getByTestId('highlight-channel-poll-top-contributor').waitFor();

  await page.reload();
  await tap(page, 'highlight-channel-poll-title');
  await page.getByRole('button', { name: 'Voted' }).waitFor();
  await page.getByTestId('highlight-channel-poll').getByRole('button', { name: 'Dismiss' }).click();
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('pollDismissalMap');

  const answered = responseTo(page, 'GetViewablePoll');
  await page.reload();
  await answered;
  await app.waitForListener('community-prediction');
  // The prediction's card proves that the stack has rendered since.
  app.service.control('perform', { scene: 'prediction', channel: 'orla', seconds: 600 });
  await page.getByTestId('highlight-community-prediction').getByRole('button', { name: 'Dismiss' }).click();
  await page.getByTestId('highlight-community-prediction').waitFor({ state: 'detached' });
  expect(await page.getByTestId('highlight-channel-poll').count()).toBe(0);
});

it('Polls: keeps the report of a poll open after the poll has gone', async () => {
  const play = (event: string) => app.service.control('play', { event, channel: 'marlow' });
  play('poll-start');
  const page = await app.openAs('me', '/theatre/marlow');
  await app.waitForListener('channel-poll');
  await tap(page, 'highlight-channel-poll-title');
  await tap(page, 'highlight-chrome-menu');
  await tap(page, 'highlight-channel-poll-menu-sheet-report');
  await page.getByText('Report Marlow').waitFor();
  play('poll-gone');
  await page.getByTestId('highlight-channel-poll').waitFor({ state: 'detached' });
  expect(await page.getByText('Report Marlow').isVisible()).toBe(true);
});
