import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withSpecimens } from './specimens';

const specimens = withSpecimens();

const control = (page: Page, name: string, data: object) =>
  page.request.post(new URL(`/control/${name}`, page.url()).href, { data });

const shows = (page: Page, name: string, text: string) =>
  page.locator(`[data-value="${name}"]`).filter({ hasText: text }).waitFor();

/** Repeats a push until the page shows it: the page may not be listening yet. */
async function playUntil(page: Page, name: string, isShown: () => Promise<boolean>): Promise<void> {
  await expect
    .poll(() => control(page, 'play', { event: name, channel: 'orla' }).then(isShown), {
      interval: 250,
    })
    .toBe(true);
}

it('the community scene follows a shared chat, and a Zelvane from simmer to fireworks', async () => {
  const page = await specimens.open('scene=community');
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const lineup = page.getByAltText(/profile image/);
  await playUntil(page, 'shared-chat-start', async () => (await lineup.count()) === 2);
  await control(page, 'play', { event: 'shared-chat-end', channel: 'orla' });
  await shows(page, 'shared chat', 'none');

  await control(page, 'zelvane-start', { channel: 'orla' });
  for (const [amount, animation, particles] of [
    [1200, 'simmer', 14],
    [400, 'simmer_rain', 14],
    [2000, 'fireworks', 25],
  ] as const) {
    await control(page, 'zelvane-contribute', { channel: 'orla', kind: 'cheer', amount });
    await page
      .locator(`[data-animation="${animation}"] img`)
      .nth(particles - 1)
      .waitFor({ state: 'attached' });
  }
  await control(page, 'zelvane-end', { channel: 'orla' });
  await shows(page, 'celebration', 'Ending');
  await expect.poll(() => page.locator('[data-animation] img').count()).toBe(0);
});
