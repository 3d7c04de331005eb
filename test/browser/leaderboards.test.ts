/*
 * Checks the leaderboards of a channel in the theatre: paging through the strip, rising in rank as
 * gifts arrive, and agreement between pushed and reloaded scores. openOrla prepares the service
 * and opens the page; the tests then read rows through labelOf. Events are sent only once the page
 * listens for their topic.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

/** What a screen reader reads first. A button's label is hidden text. */
const labelOf = (row: Locator) => row.evaluate((element) => element.ariaLabel ?? element.textContent);

/**
 * Several pages are in the document at once; the one shown is the one not marked aria-hidden.
 */
const shownPage = (page: Page) =>
  page.locator('[data-testid^=channel-leaderboard-page-]:not([aria-hidden=true])');
const swipe = (page: Page, pages: number) =>
  page
    .getByTestId('channel-leaderboard')
    .evaluate((strip, by) => strip.scrollBy(by * strip.clientWidth, 0), pages);

async function openOrla(): Promise<Page> {
  // The board and the flag are set first, so that the page finds them when it loads.
  app.service.control('leaderboards', { channel: 'orla' });
  app.service.control('set-flags', { pemmaro_drops_top_supporter: true });
  const page = await app.openAs('me', '/theatre/orla');
  // Stops the pages from advancing by themselves.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // Only attached, not visible, as another page is the one shown.
  await page.getByTestId('channel-leaderboard-page-6').waitFor({ state: 'attached' });
  return page;
}

it('Leaderboards: pages past both ends of the strip, and opens the sheet on the shown page', async () => {
  const page = await openOrla();
  const label = () => labelOf(shownPage(page).getByRole('button').first());
  // A step back from the first page wraps to page 7 of 7, and a step forward from there returns to
  // page 1.
  await swipe(page, -1);
  await expect.poll(label).toMatch(/^Top Supporters.*Page 7 of 7/);
  await swipe(page, 1);
  await expect.poll(label).toMatch(/^Top Gifters.*Page 1 of 7/);
  await swipe(page, -1);
  await expect.poll(label).toMatch(/^Top Supporters/);
  await shownPage(page).click();
  await page.getByTestId('top-supporter-unlock-card').waitFor();
});

it('Leaderboards: moves the viewer up the board as gifts arrive, and opens a viewer card', async () => {
  const page = await openOrla();
  // Returns a function rather than a label, because expect.poll has to read it anew on each try.
  const label = (testID: string) => () => labelOf(page.getByTestId(testID));
  const gift = (gifts: number) => app.service.control('leaderboard-score', { channel: 'orla', gifts });
  await shownPage(page).click();
  await expect.poll(label('leaderboard-my-position')).toContain('Rank 14');
  await app.waitForListener('leaderboard-entry');
  gift(2);
  await expect.poll(label('leaderboard-my-position')).toContain('Rank 12');
  // The 64 expected below are these 60, the 2 sent before and 2 from the start.
  gift(60);
  await expect.poll(label('leaderboard-row-1')).toContain('64 gifts');
  expect(await page.getByTestId('leaderboard-gap').count()).toBe(0);

  await page.getByTestId('leaderboard-row-2').getByText('Noor', { exact: true }).click();
  await page.getByTestId('leaderboard-sheet').waitFor({ state: 'detached' });
  await page.getByTestId('chat-viewer-card-name').getByText('Noor').waitFor();
});

it.each([
  ['leaderboard', 'Top Cheerers', 'leaderboard-row-1', '900-zibs'],
  ['clip-leaderboard', 'Top Clips', 'leaderboard-clip-1', '900-clips'],
])(
  'Leaderboards: shows the same leader after `play %s` and after a reload',
  async (event, tab, row, topic) => {
    const page = await openOrla();
    const leader = () => labelOf(page.getByTestId(row));
    async function openTab() {
      await shownPage(page).click();
      await page.getByRole('tab', { name: tab }).click();
    }
    await openTab();
    await expect.poll(leader).toMatch(/Zibs|views/);
    const before = await leader();
    // An event played before the page has subscribed to the topic would not reach it.
    await app.waitForListener(topic);
    app.service.control('play', { event, channel: 'orla' });
    await expect.poll(leader).not.toBe(before);
    const pushed = await leader();
    await page.reload();
    await openTab();
    // The reloaded page fetches the board afresh, and has to give the same label as the pushed
    // event did.
    await expect.poll(leader).toBe(pushed);
  },
);
