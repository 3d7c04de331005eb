import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

/** Scrolls the Live list until the row is at its top, where it is the active card. */
export async function scrollFeedTo(page: Page, row: Locator): Promise<void> {
  await page
    .getByTestId(/^feed-stream-/)
    .first()
    .waitFor({ state: 'attached' });
  await page.mouse.move(200, 500);
  async function step(): Promise<number> {
    const distance = (await row.count()) ? ((await row.boundingBox())?.y ?? 0) - 200 : 500;
    await page.mouse.wheel(0, distance);
    return Math.abs(distance);
  }
  await expect.poll(step, { timeout: 40_000, interval: 400 }).toBeLessThan(10);
}
