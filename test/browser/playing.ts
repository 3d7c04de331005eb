import type { Locator } from 'playwright-core';
import { expect } from 'vitest';

/** Waits until the video is further than it is now. */
export async function expectPlaying(video: Locator): Promise<void> {
  const position = () => video.evaluate((element: HTMLVideoElement) => element.currentTime);
  const before = await position();
  await expect.poll(position).toBeGreaterThan(before);
}
