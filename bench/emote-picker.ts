/*
 * Counts the emote tiles that render when the picker opens, on a keystroke and on a chat line. It
 * signs in to a theatre first, then opens the picker with 100 and with 3000 emotes. The last two
 * figures depend on the picker that the second round leaves open.
 */
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';
import { countRenderedRows } from './rendered-rows';

const SETTLE_MS = 1000;
const COUNT_RENDERED_TILES = countRenderedRows('[data-testid="emote-grid"] [role="button"]');

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  service.control('approve-login', { login: 'me' });
  await page.getByTestId('chat-tray-button-emote').waitFor();

  async function measure(name: string, act: () => unknown): Promise<void> {
    // This result is dropped: it takes the renders so far out of the count, so that the second
    // call reports only what `act` caused.
    await page.evaluate(COUNT_RENDERED_TILES);
    await act();
    await page.waitForTimeout(SETTLE_MS);
    report(`tiles rendered by ${name}`, await page.evaluate<string>(COUNT_RENDERED_TILES));
  }
  // If both sizes give about the same count, opening doesn't cost more with a larger collection.
  for (const count of [100, 3000]) {
    service.control('emote-collection', { count });
    // Also closes the picker of the round before, so each round measures a fresh opening.
    await page.reload();
    await measure(`opening with ${count} emotes`, async () => {
      await page.getByTestId('chat-tray-button-emote').click();
      await page.getByTestId('emote-section-recent').waitFor();
    });
  }
  await page.getByTestId('emote-tile-25').click();
  // Takes the focus off the tile, which re-renders on blur.
  await page.getByTestId('emote-nav-backspace').click();
  // Late renders from the two clicks above would otherwise count towards the keystroke.
  await page.waitForTimeout(SETTLE_MS);
  await measure('a keystroke', () => page.getByTestId('emote-nav-backspace').click());
  await measure('a chat line', () =>
    service.control('chat-say', { channel: 'orla', login: 'mira', text: 'Grinny' }),
  );
} finally {
  await browser.close();
  await service.close();
}
