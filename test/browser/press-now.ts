import type { Locator } from 'playwright-core';

/** Presses a button if it is still there: "Retry" goes as soon as the app has tried again by itself. */
export const pressNow = (button: Locator): Promise<void> =>
  button.evaluateAll((buttons) => (buttons as HTMLElement[])[0]?.click());
