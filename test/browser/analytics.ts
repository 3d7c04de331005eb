import type { Page } from 'playwright-core';

/**
 * Makes the app upload its queued analytics, as it does when it leaves the foreground. Poll with it: an event can
 * enter the queue after an upload.
 */
export async function uploadAnalytics(page: Page): Promise<void> {
  for (const isAway of [true, false]) await page.evaluate(`vexoraHost.setDevice({ isAway: ${isAway} })`);
}
