import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Presses a player control. If the controls have hidden themselves, first taps the free point `video`. */
export const pressControl = (page: Page, testID: string, video = { x: 100, y: 170 }): Promise<void> =>
  expect
    .poll(
      async () => {
        const control = page.getByTestId(testID);
        if (!(await control.isVisible())) await page.mouse.click(video.x, video.y);
        return control.click({ timeout: 2000 }).then(
          () => true,
          () => false,
        );
      },
      { timeout: 30_000 },
    )
    .toBe(true);

/** Double-taps the landscape video, which changes column chat to the chat overlay. */
export async function showChatOverlay(page: Page): Promise<void> {
  await page.getByTestId('chat-panel').waitFor();
  // The tap layer stays mounted. The buttons may have hidden themselves before a slow chat shows.
  await page.getByTestId('player-controls-tap-layer').waitFor();
  await page.mouse.dblclick(280, 110);
  await page.getByTestId('one-chat-box').waitFor();
}
