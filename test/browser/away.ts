import type { Page } from 'playwright-core';

/** Leaves the app, as for another one, and returns to it. */
export async function leaveAndReturn(page: Page): Promise<void> {
  for (const isAway of [true, false]) await page.evaluate(`vexoraHost.setDevice({ isAway: ${isAway} })`);
}
