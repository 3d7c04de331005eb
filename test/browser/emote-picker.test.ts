/*
 * Exercises the emote picker from the chat tray: picking, sending, modifying and unlocking emotes,
 * and how the palette shares the screen with chat and the keyboard. The tests find an emote by its
 * name through tile and judge layout by bounding boxes, so they wait for movement to end or poll
 * before they compare. Service controls queue failures, enlarge the emote collection and push a
 * grant.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { pressNow } from './press-now';

const app = withApp();

/**
 * The exact match matters: by default a name also matches as a part of longer ones, so sableSing
 * would find sableSing_CR too. An emote can still have more than one tile, which is why some
 * callers take the first.
 */
const tile = (page: Page, token: string) =>
  page.getByTestId('emote-grid').getByRole('button', { name: token, exact: true });
/**
 * A palette without a box counts as height 0, so a poll goes on instead of throwing.
 */
const paletteHeight = async (page: Page) =>
  (await page.getByTestId('emote-palette').boundingBox())?.height ?? 0;
/**
 * Holds the mouse button until the menu shows, as a long press. Releasing it sooner would make
 * this an ordinary click on the emote.
 */
async function openMenu(page: Page, token: string) {
  await tile(page, token).hover();
  await page.mouse.down();
  await page.getByTestId('emote-preview-menu').waitFor();
  await page.mouse.up();
}

it('Emote picker: stays open for the next emote, with all of them in place, or for words behind it', async () => {
  const page = await app.openAs('me', '/?channel=pax');
  await page.getByTestId('composer-closed').click();
  await page.getByTestId('chat-rules-accept').click();
  await page.getByTestId('chat-tray-button-emote').click();
  const emote = tile(page, 'Clappo').first();
  await expectAtRest(emote);
  // Measured once the tile is at rest; a position taken during the opening movement would differ
  // from the later ones although nothing had shifted.
  const place = await emote.boundingBox();
  const own = page.getByTestId('chat-message').getByAltText('Clappo', { exact: true });
  // Sends the emote twice without opening the picker again. After the first message one picture is
  // in chat, after the second two, and the tile must have the same position and size both times.
  for (const count of [1, 2]) {
    await emote.click();
    await page.getByTestId('composer-send').click();
    await expect.poll(() => own.count()).toBe(count);
    expect(await emote.boundingBox()).toEqual(place);
  }
  await emote.click();
  // Forced, the click goes to whatever lies over the emote's name in the field.
  const input = page.getByTestId('composer-input');
  await input.click({ position: { x: 24, y: 14 }, force: true });
  // Typed keys go to whatever has the focus, so the text waits until the field has it.
  await page.locator('[data-testid=composer-input]:focus').waitFor();
  await page.keyboard.type('gg');
  // Only "gg" was typed: the space after the emote's name came with picking it.
  expect(await input.inputValue()).toBe('Clappo gg');
});

it('Emote picker: closes after a message in Rur Idud in landscape, where it hides chat', async () => {
  const page = await app.openAs('ada', '/mod/900', 'landscape');
  await page.getByTestId('chat-tray-button-emote').click();
  await tile(page, 'Clappo').first().click();
  await page.getByTestId('composer-send').click();
  await page.getByTestId('emote-palette').waitFor({ state: 'detached' });
  await page.getByTestId('chat-message').getByAltText('Clappo', { exact: true }).waitFor();
});

it('Emote picker: sends a modified emote, which leads the frequently used after a reload', async () => {
  app.service.control('emote-collection', { count: 200 });
  const page = await app.openAs('me', '/?channel=orla');
  await page.getByTestId('chat-tray-button-emote').click();
  await tile(page, 'Grinny').waitFor();
  const compact = await paletteHeight(page);
  await page.getByTestId('emote-palette-grabber').click();
  await expect.poll(() => paletteHeight(page)).toBeGreaterThan(compact);
  // While the palette grows, another emote comes under the mouse.
  await expectAtRest(tile(page, 'sableSing'));

  await openMenu(page, 'sableSing');
  await page.keyboard.press('Escape');
  // openMenu waits for a menu to be visible, and the one still closing would satisfy it at once.
  await page.getByTestId('emote-preview-menu').waitFor({ state: 'detached' });
  await openMenu(page, 'sableSing');
  await page.getByTestId('emote-preview-modify').click();
  await page.getByRole('button', { name: 'sableSing_CR' }).click();
  // Choosing the variant has to shrink the palette back to the height measured before the grabber
  // was used.
  await expect.poll(() => paletteHeight(page)).toBe(compact);
  await page.getByTestId('emote-nav-tab-global').click();
  await page.getByTestId('emote-section-global').waitFor();
  // The service names a smiley by a pattern, which nobody types.
  await tile(page, ':)').click();
  await page.getByTestId('composer-send').click();
  await page.getByTestId('chat-rules-accept').click();
  await page.getByTestId('chat-message').locator('img[src*="_CR/"]').waitFor({ state: 'attached' });
  await page.getByTestId('chat-message').getByAltText(':)', { exact: true }).waitFor();

  await page.reload();
  await page.getByTestId('chat-tray-button-emote').click();
  async function leads(): Promise<boolean> {
    const variant = await tile(page, 'sableSing_CR').boundingBox();
    const recommended = await tile(page, 'Grinny').boundingBox();
    // Leading means the same row and further left. With the variant at x 10 and Grinny at x 60,
    // both at one y, this is true; in different rows, or while either has no box, it is false and
    // the poll tries again.
    return !!variant && !!recommended && variant.y === recommended.y && variant.x < recommended.x;
  }
  await expect.poll(leads).toBe(true);
});

it('Emote picker: retries failed emotes, unlocks follower emotes by following, and takes a pushed grant', async () => {
  const page = await app.openAs('me', '/appeals');
  app.service.control('next-answer', { operation: 'ChatEmoteSets', error: 'not now', times: 50 });
  await page.goto(`${app.service.origin}/?channel=kestrel`);
  await page.getByTestId('chat-tray-button-emote').click();
  const retry = page.getByTestId('emote-picker-failed-retry');
  await retry.waitFor();
  // Drops what is left of the 50 queued failures, so that the retry can succeed.
  app.service.control('forget-answers');
  await pressNow(retry);

  // By keyboard, to the unlock view and back to the emote.
  await tile(page, 'kestrelWard').press('Enter');
  await page.getByTestId('emote-unlock-view').waitFor();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.getByTestId('emote-unlock-view').waitFor({ state: 'detached' });
  // Nothing focuses the tile again before this key, so the view opens a second time only if
  // closing it gave the focus back to the emote.
  await page.keyboard.press('Enter');
  await page.getByTestId('emote-unlock-view-action').click();
  await page.getByTestId('follower-emote-callout').waitFor();
  // The same tile that opened the unlock view now puts the emote into the composer, because the
  // channel is followed.
  await tile(page, 'kestrelWard').click();
  await page.getByTestId('composer').getByText('kestrelWard').first().waitFor();

  await app.waitForListener('user-emote-entitlements');
  app.service.control('play', { event: 'emotes-granted' });
  await page.getByTestId('emote-nav-tab-unlocked').click();
  await tile(page, 'KeyKeeper').waitFor();
});

it.each([
  ['the theatre', '/theatre/orla'],
  ['Rur Idud', '/mod/900'],
])('Emote picker: in %s, the text field stands still when emotes replace the keyboard', async (_, path) => {
  const page = await app.openAs('ada', path);
  // The notch comes with an inset at the bottom, which the keyboard covers.
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true, hasNotch: true })');
  const bottomOf = () =>
    page.getByTestId('composer').evaluate((composer) => composer.getBoundingClientRect().bottom);
  await page.getByTestId('composer-input').click();
  const keyboard = page.getByText('Keyboard', { exact: true });
  await keyboard.waitFor();
  // Kept for the last check, when the keyboard is gone and can't be measured any more.
  const keyboardTop = await keyboard.evaluate((keys) => keys.getBoundingClientRect().top);
  await expect.poll(bottomOf).toBe(keyboardTop);
  await page.getByTestId('chat-tray-button-emote').click();
  // Without this wait, the poll below could pass on the layout from before the switch.
  await keyboard.waitFor({ state: 'hidden' });
  await expect.poll(bottomOf).toBe(keyboardTop);
});
