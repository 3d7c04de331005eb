/*
 * Compares an element's box before and after a run of animation frames, and repeats that until
 * both are equal.
 */
import type { Locator } from 'playwright-core';
import { expect } from 'vitest';

const FRAMES = 10;

/** Waits until the element has stopped moving and growing. */
export async function expectAtRest(locator: Locator): Promise<void> {
  // The function runs in the page, where `FRAMES` doesn't exist, so the number is handed over as
  // an argument.
  const isAtRest = () =>
    locator.evaluate(async (element, frames) => {
      const before = element.getBoundingClientRect();
      for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
      const { x, y, width, height } = element.getBoundingClientRect();
      return x === before.x && y === before.y && width === before.width && height === before.height;
    }, FRAMES);
  await expect.poll(isAtRest).toBe(true);
}
