import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { withApp } from './app';
import { seriousFindings } from './findings';

const app = withApp();

const cardOf = (page: Page, login: string) => page.getByTestId(`feed-stream-${login}`);

/** Logins of the cards on the page, whether they can be seen or not. */
const loginsOn = (page: Page) =>
  page
    .locator('[data-testid^="feed-stream-"]:not([data-testid$="-spinner"])')
    .evaluateAll((cards) =>
      cards.map((card) => card.getAttribute('data-testid')?.slice('feed-stream-'.length)),
    );

async function scroll(page: Page, distance: number) {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
  await page.mouse.move(width / 2, height / 2);
  await page.mouse.wheel(0, distance);
  await page.waitForTimeout(300);
}

it('lists live channels, page after page, until there are no more', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  const seen = new Set(await loginsOn(page));
  const end = page.getByTestId('end-of-content-card');
  for (let step = 0; step < 60 && (await end.count()) === 0; step++) {
    await scroll(page, 1500);
    for (const login of await loginsOn(page)) seen.add(login);
  }
  await end.waitFor();
  expect(seen.size).toBe(createWorld().liveChannels().length);
});

it('plays the card in view, opens its channel, and keeps its scroll position on return', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  await scroll(page, 900);
  const player = page.getByTestId('feed-player');
  await player.waitFor();
  expect(await player.count()).toBe(1);
  const place = await player.boundingBox();
  // The upper part may be behind the tabs.
  await page.mouse.click(100, (place?.y ?? 0) + (place?.height ?? 0) - 40);
  await page.waitForURL(/\/theatre\//);
  await page.goBack();
  expect(await player.boundingBox()).toEqual(place);
});

it('can retry when the service fails', async () => {
  await app.service.control('next-answer', { operation: 'MwebVerticalFeedItems', error: 'timeout' });
  const page = await app.open();
  await page.getByTestId('feed-error-reload').click();
  await cardOf(page, 'orla').waitFor();
});

it('goes on by itself once the network is back', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  await page.context().setOffline(true);
  const failed = page.getByTestId('feed-more-failed');
  for (let step = 0; step < 30 && (await failed.count()) === 0; step++) await scroll(page, 1500);
  const before = await loginsOn(page);
  await page.context().setOffline(false);
  await failed.waitFor({ state: 'detached' });
  await scroll(page, 1500);
  expect(before).not.toContain((await loginsOn(page)).at(-1));
});

it('has no serious accessibility findings', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  expect(await seriousFindings(page)).toEqual([]);
  await page.getByTestId('feed-tabs-clips').click();
  await page.getByTestId('feed-clip-player').waitFor();
  expect(await seriousFindings(page)).toEqual([]);
});
