import type { Page } from 'playwright-core';

const STEPS = ['card', 'chat_height_mark', 'rotate_mark', 'switch_to_classic_mark'];

/** Stores steps of the Corvale stage's first run as seen. Call it on a page of the app's origin, before the app loads. */
export const skipCorvaleFirstRun = (page: Page, seen = STEPS): Promise<void> =>
  page.evaluate((steps) => {
    for (const step of steps) localStorage.setItem(`host-settings/corvale_ftue_${step}_seen`, 'true');
  }, seen);
