/*
 * Checks the Videos and Clips tabs of a category and of a channel's profile, together with the
 * full video grid, the host's player and its clips pager. The app is entered through the shell,
 * because players and pagers are layers of the host that `layer` finds by surface name. Expected
 * titles and ids are read from the service's world, and watch positions are set through `control`.
 * Several polls scroll as part of the reading, so each attempt also prompts the list to load more.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { expectNoFindings } from './findings';
import { expectPlaying } from './playing';
import { snackbar } from './snackbar';

const app = withApp();
beforeAll(() => void app.service.control('fill-archive', {}));

/**
 * Takes the first match, since an id such as that of a "View all" button can occur in several
 * places at once.
 */
const tap = (page: Page, testID: string) => page.getByTestId(testID).first().click();
const layer = (page: Page, surface: string) => page.locator(`[data-surface="${surface}"]`);
const VIDEO_CARD = '[data-testid^="video-card-"][data-testid$="-open"]';
const tiles = (page: Page, grid: string) => page.getByTestId(grid).getByTestId(/^clip-tile-/);

async function openCategory(name: string, tab: string): Promise<Page> {
  const page = await app.openAs('me', '/');
  await page.getByRole('navigation', { name: 'Tabs' }).getByRole('button', { name: 'Browse' }).click();
  await layer(page, 'Directory').getByRole('button', { name }).click();
  await tap(page, `browse-category-tabs-${tab}`);
  return page;
}

it('Videos: a row pages sideways, "View all" opens the grid, and a video plays', async () => {
  const page = await openCategory('Small Talk', 'videos');
  const row = page.getByTestId('category-videos-UPLOAD');
  // `Object.assign` scrolls the row to its end and returns the row, whose width is then read. Each
  // attempt can so bring in another page, until the row is wider than 23 cards of 260 pixels, 5980
  // in all.
  await expect
    .poll(() => row.evaluate((list) => Object.assign(list, { scrollLeft: list.scrollWidth }).scrollWidth))
    .toBeGreaterThan(23 * 260);
  await expectNoFindings(page);

  await tap(page, 'category-videos-HIGHLIGHT-view-all');
  const list = page.getByTestId('videos-list');
  const cards = list.locator(VIDEO_CARD);
  const scrollTop = () => list.evaluate((element) => Math.round(element.scrollTop));
  // Two cards with the same top share a row. This tells the single column of portrait from the two
  // columns of landscape.
  const areSideBySide = async () =>
    (await cards.nth(0).boundingBox())?.y === (await cards.nth(1).boundingBox())?.y;
  await expect.poll(areSideBySide).toBe(false);
  // Repeats the assignment until the list is tall enough for 2000 to stick, as the browser clamps
  // it before that.
  await expect
    .poll(() => list.evaluate((element) => Object.assign(element, { scrollTop: 2000 }).scrollTop))
    .toBe(2000);
  // The list hears of its scroll with the next frame.
  await list.evaluate(() => new Promise(requestAnimationFrame));
  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(areSideBySide).toBe(true);
  // Half as many rows lie before the same video.
  await expect.poll(scrollTop).toBe(1000);

  const tapped = await cards.nth(1).getAttribute('data-testid');
  await cards.nth(1).click();
  await expectPlaying(layer(page, 'VideoPlayer').locator('video'));
  // The id is the number inside the card's test id: "video-card-90001-open" gives "90001". It was
  // read before the click, while the card was certain to be in reach.
  const [id = ''] = /\d+/.exec(String(tapped)) ?? [];
  const { title } = app.service.context.world.videos.get(id) ?? {};
  expect(await layer(page, 'VideoPlayer').getByRole('heading').textContent()).toBe(title);
  // Closes the layers from the top down: the player, the grid, then the category itself, which
  // must be gone and not merely hidden.
  await layer(page, 'VideoPlayer').getByRole('button', { name: 'Close' }).click();
  await tap(page, 'videos-list-back-button');
  await page.getByTestId('category-top-bar').getByRole('button', { name: 'Back' }).click();
  await layer(page, 'VexoraRNBrowseCategory').waitFor({ state: 'detached' });
});

it('Clips: a failed load can be retried, and the host’s pager asks for more at its end', async () => {
  // Set before the category opens, so that the error meets the first load of clips and the retry
  // gets a proper answer.
  await app.service.control('next-answer', { operation: 'BrowseCategoryClips', error: 'service error' });
  const page = await openCategory('Small Talk', 'clips');
  await snackbar(page, 'Error while loading clips. Please try again').waitFor();
  await page.getByTestId('category-clips-error').getByRole('button').click();
  await tiles(page, 'category-clips').first().waitFor();

  await tap(page, 'category-filter-button');
  await tap(page, 'category-filter-period-ALL_TIME');
  // A click on something covered is retried with a scroll, which can turn the pager to another tab.
  await page.getByTestId('category-period-sheet').waitFor({ state: 'detached' });
  await tiles(page, 'category-clips').nth(1).click();
  const pager = layer(page, 'ClipsPager');
  await pager.getByText('Clip 2 of').waitFor();
  await expectPlaying(pager.locator('video'));
  // Reads the number after "of" in the pager's heading, so "Clip 2 of 20" gives 20.
  const total = async () => Number((await pager.getByRole('heading').innerText()).split(' of ')[1]);
  const loaded = await total();
  // Starts at 2 because the second tile was opened. With 20 clips loaded it presses Next 18 times
  // and stops on the last one, where the host has to ask for more.
  for (let turn = 2; turn < loaded; turn++) await pager.getByRole('button', { name: 'Next' }).click();
  await expect.poll(total).toBeGreaterThan(42);
});

it('Videos: a card shows how far one has watched, once one is back from the video, also with the phone turned', async () => {
  const page = await app.openAs('me', '/?channel=juniper');
  await page.getByText('Juniper', { exact: true }).first().click();
  await tap(page, 'channel-profile-tabs-videos');
  await tap(page, 'channel-profile-videos-view-all');
  const list = page.getByTestId('videos-list');
  const { videos } = app.service.context.world;
  // A Map keeps the order of insertion, so this is the first of juniper's videos that was stored.
  const latest = [...videos.values()].find(({ owner }) => owner.login === 'juniper');
  await list.getByTestId(`video-card-${latest?.id}-open`).click();
  await layer(page, 'VideoPlayer').locator('video').waitFor();
  // The position is saved after the card was drawn and while the player covers the list. The bar
  // can therefore only appear if the list refreshes on the way back, here with the phone turned as
  // well.
  app.service.control('leave-video', { login: 'me', channel: 'juniper', position: 900 });
  await page.setViewportSize({ width: 844, height: 390 });
  await layer(page, 'VideoPlayer').getByRole('button', { name: 'Close' }).click();
  await list.getByTestId(`video-card-${latest?.id}-resume`).waitFor();
});

it('a profile’s Clips obey their chips, and its Videos have resume bars and collections', async () => {
  await app.service.control('leave-video', { login: 'me', channel: 'orla', position: 2000 });
  const page = await app.openAs('me', '/channel/orla?tab=clips');
  const texts = () => page.getByTestId(/^clip-tile-/).allTextContents();
  // Bringing the fifteenth clip into view makes the list load beyond its first 15.
  await page
    .getByTestId(/^clip-tile-/)
    .nth(14)
    .scrollIntoViewIfNeeded();
  await expect.poll(async () => (await texts()).length).toBeGreaterThan(15);
  await tap(page, 'channel-profile-clips-filter-featured');
  // The set collapses to `true` alone only when every tile says "Featured". An empty list gives an
  // empty set and fails, so a filter that hides everything doesn't pass.
  await expect
    .poll(async () => new Set((await texts()).map((text) => text.includes('Featured'))))
    .toEqual(new Set([true]));
  // The shorter list scrolls back. A click on a chip that the header still covers would scroll on, to another tab.
  await page.mouse.wheel(0, -5000);
  await expectAtRest(page.getByTestId('channel-profile-clips-filter-created').first());
  await tap(page, 'channel-profile-clips-filter-created');
  await expect.poll(async () => (await texts()).length).toBe(12);
  await tap(page, 'channel-profile-clips-filter-reacted');
  await page.getByText('Clips that you react to will show up here.').waitFor();

  await page.getByRole('tab', { name: 'Videos' }).click();
  await page.getByTestId('video-card-90001-resume').waitFor();
  await expect.poll(() => page.getByTestId(/^profile-collection-/).count()).toBe(3);
  await tap(page, 'channel-profile-videos-view-all');
  await page.getByTestId('videos-list').locator(VIDEO_CARD).first().waitFor();
});
