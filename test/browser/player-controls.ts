import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Presses a control over the video once, after bringing the controls back if they have hidden themselves. */
export const pressControl = (page: Page, testID: string): Promise<void> =>
  expect
    .poll(async () => {
      const control = page.getByTestId(testID);
      if (!(await control.isVisible())) {
        // The name tells hidden controls from ones that still lack this button, which a tap would hide.
        const tapLayer = page.getByRole('button', { name: /^Show (player|ad) controls$/ });
        await tapLayer.evaluateAll((layers) => (layers as HTMLElement[])[0]?.click());
      }
      return control.click({ timeout: 2000 }).then(
        () => true,
        // A busy page may take the click and confirm it too late. A second one would undo the first.
        ({ message }: Error) => message.includes('performing click action'),
      );
    })
    .toBe(true);

/** Presses a button of the mini player once, after bringing its buttons back if they have hidden themselves. */
export async function pressInMiniPlayer(page: Page, name: string): Promise<void> {
  const tapLayer = page.getByTestId('mini-player-tap-layer');
  await tapLayer.waitFor();
  const press = async () => {
    // A tap beside buttons that show would expand the player.
    if ((await page.getByTestId('mini-player-close').count()) === 0) await tapLayer.dispatchEvent('click');
    return page.getByTestId(`mini-player-${name}`).evaluateAll((buttons) => {
      (buttons as HTMLElement[])[0]?.click();
      return buttons.length;
    });
  };
  await expect.poll(press).toBe(1);
}

/** Double-taps the landscape video, which changes column chat to the chat overlay. */
export async function showChatOverlay(page: Page): Promise<void> {
  await page.getByTestId('chat-panel').waitFor();
  // The tap layer stays mounted. The buttons may have hidden themselves before a slow chat shows.
  await page.getByTestId('player-controls-tap-layer').waitFor();
  await page.mouse.dblclick(280, 110);
  await page.getByTestId('one-chat-box').waitFor();
}
