/*
 * Follows the drops highlight in the theatre from watching to claiming. openOrla sets the
 * campaigns, opens the page and waits until it listens for drop events; after that, the tests push
 * progress through the service and poll the highlight's headline for the next state. A reload in
 * two of the tests checks that the state outlives the page.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();

/**
 * Returns a function, because expect.poll calls it again until the headline matches.
 */
const headline = (page: Page) => () => page.getByTestId('highlight-drops-headline').textContent();
const tapAction = (page: Page) => page.getByTestId('highlight-drops-action').click();
const watch = (minutes: number) => app.service.control('drops-watch', { channel: 'orla', minutes });

async function openOrla(campaigns: string[], login = 'me'): Promise<Page> {
  app.service.control('drops', { channel: 'orla', campaigns });
  const page = await app.openAs(login, '/theatre/orla');
  // Progress pushed before the page listens would be missed, so callers get the page back after
  // this.
  await app.waitForListener('user-drop-events');
  await page.getByTestId('highlight-drops').waitFor();
  return page;
}

it('Drops: earns and claims drops, one of them after linking an account', async () => {
  const page = await openOrla(['watch', 'link']);
  await expect.poll(headline(page)).toBe('Watch for Harbour Cape');
  await page.getByRole('button', { name: 'More options' }).click();
  watch(6);
  await page.getByText('You are 60% away.').waitFor();

  watch(24);
  await expect.poll(headline(page)).toBe('Claim Harbour Cape');
  // One failure is queued: the first tap ends in the snackbar, and the second goes through and
  // moves the headline on to the next drop.
  app.service.control('next-answer', { operation: 'DropsTrayClaimDropRewards', error: 'service error' });
  await tapAction(page);
  await snackbar(page, 'We couldn’t confirm your claim.').waitFor();
  await tapAction(page);
  await expect.poll(headline(page)).toBe('Connect to claim Comet Helmet');

  app.service.control('drops-link');
  await expect.poll(headline(page)).toBe('Claim Comet Helmet');
  await tapAction(page);
  await expect.poll(headline(page)).toBe('Watch for Harbour Pilot');
  await page.reload();
  await expect.poll(headline(page)).toBe('Watch for Harbour Pilot');
});

it('Drops: features the next campaign after "Don\'t show again", also after a reload', async () => {
  const page = await openOrla(['pool', 'evolution']);
  await expect.poll(headline(page)).toBe('Watch to open Tinker Crate');
  await page.getByRole('button', { name: 'More options' }).click();
  // The wait starts before the click, so a quick response isn't missed. It is awaited before the
  // reload, which could otherwise cut off the request while the headline has already changed.
  const saved = responseTo(page, 'HighlightToHidden');
  await page.getByRole('button', { name: "Don't show again" }).click();
  await expect.poll(headline(page)).toMatch(/^Select a badge/);
  await saved;
  await page.reload();
  await expect.poll(headline(page)).toMatch(/^Select a badge/);
});

it('Drops: claims an item whose box is opened after the stream has ended', async () => {
  // Another viewer has the item already.
  const page = await openOrla(['watch'], 'ada');
  app.service.control('drops-watch', { channel: 'orla', user: 'ada', minutes: 30 });
  const box = page.getByTestId('drop-earned-callout-box');
  await box.waitFor();
  app.service.control('stream-down', { login: 'orla' });
  // The highlight's removal shows that the page has taken in the end of the stream, so the box is
  // opened after it and not during it.
  await page.getByTestId('highlight-drops').waitFor({ state: 'detached' });
  await box.click();
  await page
    .getByTestId(/^snack-\d+$/)
    .getByText('Claimed! Look for it in the game.')
    .waitFor();
});
