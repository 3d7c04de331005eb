import type { FrameLocator, Locator, Page } from 'playwright-core';

/**
 * The page in a web view, once the view is at rest and uncovered. A click in an iframe doesn't wait for the iframe to stop
 * sliding, and would miss it.
 */
export async function webViewPageIn(owner: Page | Locator): Promise<FrameLocator> {
  const frame = owner.locator('iframe').first();
  await frame.hover();
  return frame.contentFrame();
}
