/*
 * Follows ads in the feed from the request to the counted impression and click. The service is
 * told what to answer to the next ad requests, the page scrolls an ad into view, and the tests
 * read from the service's records what was reported. Analytics wait in the page until they are
 * uploaded, so countTracked uploads before it counts, while count reads only what has arrived.
 */
import type { Locator, Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { tabsOf } from './contexts';

const app = withApp();

const records = (kind: string, name: string) =>
  app.service.control('records', { kind, name }) as { details: Record<string, unknown> }[];
const count = (kind: string, name: string) => records(kind, name).length;
const scrollTo = (row: Locator) => row.evaluate((element) => element.scrollIntoView({ block: 'center' }));

// The tests expect exact numbers, so the records of the test before must be gone. A test that
// needs ads off says so itself afterwards.
beforeEach(() => {
  app.service.control('ads', { on: true });
  app.service.control('forget-records');
});

const countTracked = (page: Page, name: string) => uploadAnalytics(page).then(() => count('analytics', name));

/**
 * Listens for the new tab before it clicks, as the tab could otherwise open unheard. The double
 * click stands for an impatient viewer, and the address is awaited because a tab can open before
 * it has one.
 */
async function tap(page: Page, target: Locator): Promise<string> {
  const [tab] = await Promise.all([page.context().waitForEvent('page'), target.dblclick()]);
  await tab.waitForURL(/advertiser/);
  return tab.url();
}

it('Feed ads: keeps a display ad through a change of tab, counts it once, and a double tap as one click', async () => {
  app.service.control('feed-ads', { next: ['html', 'no-fill', 'picture'] });
  const page = await app.openAs('me');
  const ad = page.getByTestId('feed-live').getByTestId('feed-ad-display').first();
  // Scrolls again at each attempt, so that rows which load above the ad can't move it out of view
  // for good.
  await expect.poll(() => scrollTo(ad).then(() => count('ad', 'pixel'))).toBe(1);
  expect(await tap(page, ad.getByTestId('feed-ad-creative'))).toContain('from=script');

  await page.getByRole('tab', { name: 'Clips' }).click();
  await page.getByTestId('feed-clip-player').first().waitFor();
  await page.getByRole('tab', { name: 'Live' }).click();
  await ad.getByText('Lumo Tea').first().waitFor();
  // Longer than the dwell, in which a second count would come.
  await page.waitForTimeout(5000);
  await ad.getByTestId('feed-ad-pill').click();
  // Polling uploads again each time until the pill's click has arrived. The ad's earlier events
  // were tracked before it, so the counts below need no upload of their own.
  await expect.poll(() => countTracked(page, 'ad_dsa_click')).toBe(1);
  const events = ['ad_impression', 'ad_client_impression', 'ad_click'].map((name) =>
    count('analytics', name),
  );
  expect([...events, count('ad', 'impression'), count('ad', 'pixel')]).toEqual([1, 1, 1, 1, 1]);
  expect(tabsOf(page)).toHaveLength(1);
});

it("Feed ads: opens an app-install ad's page by its call to action", async () => {
  app.service.control('feed-ads', { next: ['app'] });
  const page = await app.open();
  await scrollTo(page.getByTestId('feed-ad-display').first());
  expect(await tap(page, page.getByRole('button', { name: 'Install' }).first())).toContain('id=lumo');
});

// Each row holds the words for the title, the service's answers, and whether the test scrolls to
// the waiting slot.
it.each([
  ['without a creative', { next: ['blank'] }, false],
  ['that still waits when the viewer reaches it', { next: ['html'], delay: 20 }, true],
])('Feed ads: takes away a slot %s, and asks for the next', async (_title, answers, scrolls) => {
  app.service.control('feed-ads', answers);
  const page = await app.open();
  // The request must be out before the slot is looked for, so that its placeholder is the one
  // under test.
  await expect.poll(() => count('ad', 'request /ads/feeds')).toBeGreaterThan(0);
  if (scrolls) await scrollTo(page.getByTestId('feed-ad-placeholder').first());
  await expect.poll(() => countTracked(page, 'browse_display_ad_visibility_state')).toBe(1);
  expect(await page.getByTestId('feed-ad-display').count()).toBe(0);

  await expect
    .poll(async () => {
      // Going to the last card again and again makes the feed load more until a second request is
      // made. Until then the record at index 1 is undefined and the poll goes on.
      await scrollTo(page.getByTestId(/^feed-stream-[a-z_]+$/).last());
      return records('ad', 'request /ads/feeds')[1]?.details.afmt;
    })
    .toBe('null');
  expect(count('ad', 'impression')).toBe(0);
});

it('Feed ads: counts the headliner of the Following tab, and opens its page and its transparency sheet', async () => {
  // Reverses the setting made before each test, ahead of the page's first request.
  app.service.control('ads', { on: false });
  app.service.control('feed-ads', { next: ['html'] });
  const page = await app.openAs('me');
  await page.getByRole('tab', { name: 'Following' }).click();
  const ad = page.getByTestId('headliner-ad');
  await expect
    .poll(async () => {
      // The headliner may not be mounted yet. Until it is, the wheel moves the feed, for which the
      // pointer must be over it; after that the ad is centred.
      if (await ad.count()) await scrollTo(ad);
      else await page.mouse.move(200, 500).then(() => page.mouse.wheel(0, 400));
      return count('ad', 'pixel');
    })
    .toBe(1);
  expect(await tap(page, ad.getByTestId('feed-ad-creative'))).toContain('from=script');
  await ad.getByTestId('headliner-ad-pill').click();
  await page.getByTestId('feed-ad-dsa-sheet').waitFor();
  await expect.poll(() => countTracked(page, 'ad_dsa_click')).toBe(1);
  // Matching against an array of one also checks its length, so a second impression or click would
  // fail here.
  for (const name of ['ad_impression', 'ad_click'])
    expect(records('analytics', name)).toMatchObject([{ details: { format_name: 'BDA' } }]);
});
