/*
 * Opens the menus, sheets and tags of feed cards through Playwright and follows each choice to its
 * effect on the feed, the clipboard or the page's address. Most tests log in as a viewer whose
 * feed suits the case, wait for a known card, and then tap through by test id. Where an answer
 * from the service matters, the wait for it is set up before the tap that causes it. Many checks
 * rest on a card leaving the document, so the card is first seen there, or another card is
 * awaited, because an empty page would pass as well.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { seriousFindings } from './findings';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { scrollFeedTo } from './scroll-feed';
import { snackbar } from './snackbar';

const app = withApp();

/**
 * Waits for one known card, so a login whose feed does not show it cannot use this helper. The
 * clipboard permission serves the tests that read back what was copied.
 */
async function openAs(login: string): Promise<Page> {
  const page = await app.openAs(login);
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.getByTestId('feed-stream-orla').waitFor();
  return page;
}

/** Scrolls down until the list has rendered the element, and taps it. */
async function tapInFeed(page: Page, testID: string): Promise<void> {
  const element = page.getByTestId(testID);
  await page.mouse.move(200, 500);
  // A count of 0 makes the poll scroll by 500 pixels, and as the scroll yields no number, the
  // check fails and runs again 200 ms later. Once the element exists, its count of 1 ends the poll
  // without further scrolling.
  await expect
    .poll(async () => (await element.count()) || page.mouse.wheel(0, 500), { interval: 200 })
    .toBe(1);
  await element.click();
}

/**
 * For elements that are already rendered; for cards further down the list use tapInFeed, which
 * scrolls.
 */
const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
const clipboardOf = (page: Page) => page.evaluate(() => navigator.clipboard.readText());
const isPaused = (video: Locator) => video.evaluate((element: HTMLVideoElement) => element.paused);

it('Card menu: not interested removes the card, and Undo brings it back in view for good', async () => {
  const page = await openAs('ben');
  const card = page.getByTestId('feed-stream-juniper');
  await scrollFeedTo(page, card);
  await tap(page, 'feed-menu-juniper');
  await tap(page, 'feed-overflow-not-interested');
  await tap(page, 'feed-feedback-submit');
  await card.waitFor({ state: 'detached' });

  const withdrawal = responseTo(page, 'DeleteRecommendationFeedback');
  await page.getByRole('button', { name: 'Undo' }).click();
  // A card outside the document has no box, so the value is undefined and the poll goes on. A top
  // edge above 0 means that the card did not come back hidden above the visible part.
  await expect.poll(async () => (await card.boundingBox())?.y).toBeGreaterThan(0);
  // The reload has to wait for this answer. Otherwise it could cut the request off, or fetch the
  // feed while the rejection still stands.
  await withdrawal;
  await page.reload();
  await card.waitFor();
});

it('Card menu: the message about a removed channel covers no button of the next menu', async () => {
  const page = await openAs('mira');
  await tap(page, 'feed-menu-orla');
  await tap(page, 'feed-overflow-not-interested');
  await tap(page, 'feed-feedback-submit');
  const message = snackbar(page, 'Orla has been removed');
  await message.waitFor();
  await page
    .getByRole('button', { name: /^More options for/ })
    .first()
    .click();
  // A click waits until nothing covers the button any more.
  await tap(page, 'feed-overflow-cancel');
  // The message is still there after the click, so the button was free beside it and the click did
  // not just wait for the message to vanish.
  expect(await message.count()).toBe(1);
});

it('Card menu: a rejected category leaves the feed, and Undo brings its clip back', async () => {
  // Goes through the app directly, since the local helper waits for a live card that the Clips tab
  // need not show.
  const page = await app.openAs('ben', `${APP_ALONE}&tab=clips`);
  const shown = (slug: string) => page.getByTestId(`feed-clip-${slug}`);
  const clip = shown('the-apple-incident-90051');
  await clip.waitFor();
  await tap(page, 'feed-menu-the-apple-incident-90051');
  await tap(page, 'feed-overflow-not-interested');
  await tap(page, 'feed-feedback-category');
  await tap(page, 'feed-feedback-submit');
  // Two more clips of the category lie between.
  await shown('mate-in-one-missed-90151').waitFor();
  const undo = page.getByRole('button', { name: 'Undo' });
  // Whoever rejects the next clip, too, taps where the menu was.
  const undoEnd = await undo.evaluate((button) => button.getBoundingClientRect().right);
  const menuStart = await page
    .getByTestId('feed-menu-mate-in-one-missed-90151')
    .evaluate((button) => button.getBoundingClientRect().left);
  // Both edges are measured in the same viewport. If Undo ends at 300 and the menu button starts
  // at 340, a second tap in the menu's place cannot hit Undo by mistake.
  expect(undoEnd).toBeLessThan(menuStart);
  await undo.click();
  await clip.waitFor();
});

it('Card menu: a feed whose cards were all hidden can be reloaded', async () => {
  const page = await openAs('ada');
  await tap(page, 'subfeed-chip-live-stories');
  // Once this card has gone, the narrower feed has replaced the first one. Without the wait, the
  // loop could act on cards that are about to be exchanged.
  await page.getByTestId('feed-stream-orla').waitFor({ state: 'detached' });
  for (const login of ['marlow', 'dorothea']) {
    await tap(page, `feed-menu-${login}`);
    await tap(page, 'feed-overflow-not-interested');
    await tap(page, 'feed-feedback-submit');
    // Each card has to be gone before the next menu is opened, as the list shifts when it closes
    // the gap.
    await page.getByTestId(`feed-stream-${login}`).waitFor({ state: 'detached' });
  }
  const response = responseTo(page, 'MwebVerticalFeedItems');
  await page.getByRole('button', { name: 'Reload Feed' }).click();
  await response;
  // The hidden channels stay hidden in the new answer, so the feed is empty again and must offer
  // the button once more.
  await page.getByRole('button', { name: 'Reload Feed' }).waitFor();
});

it('Card menu: the share sheet pauses the card and copies its link', async () => {
  const page = await openAs('me');
  const video = page.getByTestId('feed-player').locator('video');
  await expectPlaying(video);
  await tap(page, 'feed-menu-orla');
  await tap(page, 'feed-overflow-share');
  await expect.poll(() => isPaused(video)).toBe(true);
  // Only findings whose text starts with "aria-" count here; others do not fail this test.
  expect((await seriousFindings(page)).filter((finding) => finding.startsWith('aria-'))).toEqual([]);
  await tap(page, 'feed-share-copy');
  await page.getByText('Link copied').first().waitFor();
  expect(await clipboardOf(page)).toBe(`${app.service.origin}/orla`);
  // Copying is enough to let the card play on; the test does not close the sheet itself.
  await expectPlaying(video);
});

it('Card menu: staff copy the debug record', async () => {
  const page = await openAs('wren_at_vexora');
  await tap(page, 'feed-menu-orla');
  await tap(page, 'feed-overflow-copy-debug');
  await page.getByText('Copied item debug info').first().waitFor();
  // Parsing fails on anything but JSON, so this checks the format too. Further fields are allowed,
  // and the request id may be any string. The rank is 1 because the record belongs to the first
  // card.
  expect(JSON.parse(await clipboardOf(page))).toMatchObject({
    user_id: '43',
    request_id: expect.any(String),
    model_tracking: { rank: 1 },
    content_type: 'live',
    row_name: 'all',
  });
});

it('Card menu: a blocked channel is unfollowed, and stays out of the feed and its shelves', async () => {
  const page = await openAs('me');
  const story = page.getByTestId('story-pax');
  // Attached is enough, as the story may lie outside the visible part of its shelf. It has to be
  // seen before the block, or its absence afterwards would prove nothing.
  await story.waitFor({ state: 'attached' });
  await tapInFeed(page, 'feed-menu-pax');
  await tap(page, 'feed-overflow-block');
  await tap(page, 'feed-block-dialog-action');
  await page.getByText('Blocked and unfollowed Pax').first().waitFor();
  await page.getByTestId('feed-stream-pax').waitFor({ state: 'detached' });
  await story.waitFor({ state: 'detached' });
  await page.reload();
  // A page that is still loading has no blocked card either. Waiting for another card first makes
  // the absence checked next mean something.
  await page.getByTestId('feed-stream-juniper').waitFor();
  await page.getByTestId('feed-stream-pax').waitFor({ state: 'detached' });
});

it('Card tags: a follow in the collaboration sheet shows on the card, and a co-streamer opens', async () => {
  const page = await openAs('ben');
  // The fourth was only invited.
  await page.getByTestId('feed-collaboration-tamsin').getByText('TheLateGate +2').waitFor();
  await tapInFeed(page, 'feed-collaboration-tamsin');
  await tap(page, 'collaborator-tamsin-follow');
  await page.keyboard.press('Escape');
  await page.getByTestId('collaboration-sheet').waitFor({ state: 'detached' });
  const follow = page.getByTestId('feed-follow-tamsin');
  // The follow was made in the sheet, but it is the card's own button that is read here, so both
  // have to share the same state.
  await expect.poll(() => follow.getAttribute('aria-label')).toBe('Following Tamsin');

  await tapInFeed(page, 'feed-costreaming-kestrel');
  await page.getByText('+4 Co-Streamers').waitFor();
  await page
    .getByTestId(/^costreamer-row-/)
    .nth(1)
    .click();
  // The lookahead turns down an address that leads to the card's own channel. The second row has
  // to open somebody else's.
  await page.waitForURL(/\/theatre\/(?!kestrel)/);
});
