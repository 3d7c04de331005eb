/*
 * Tests the theatre's Corvale layout in a real browser: rewinding, the guest list, the controls
 * over the video, casting and the emote tray. `openTheatre` brings most tests to a playing video
 * with the first-run hints out of the way. Many checks depend on the controls being shown or gone
 * at that moment, so the tests focus or press them through the shared helpers. Positions and
 * colors are read from the rendered elements.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { skipCorvaleFirstRun } from './first-run-seen';
import { focusControl, pressControl, waitForHiddenControls } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();
beforeEach(() => void app.service.control('set-flags', { 'pemmaro-corvale': true }));

const videoOf = (page: Page) => page.getByTestId('theatre-player').locator('video');

async function openTheatre(login: string): Promise<Page> {
  // The first-run state has to be stored before the theatre loads, so the page starts at a static
  // address of the same origin.
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/${login}?hasPortraitRendition=true`);
  await page.getByTestId('corvale-top-bar').waitFor();
  await expectPlaying(videoOf(page));
  return page;
}

it('Rewind: a drag seeks, a hold clears the screen at 2x, and the pill returns to live', async () => {
  const page = await openTheatre('juniper');
  const position = () => videoOf(page).evaluate((video: HTMLVideoElement) => video.currentTime);
  await focusControl(page, 'corvale-dvr-controls-scrubber');
  await page.getByTestId('corvale-dvr-controls-scrubber').hover();
  await page.mouse.down();
  // The button stays down across five moves, so the page sees a drag and not a jump. The readout
  // is checked before the release, with a minus sign for the time behind live.
  await page.mouse.move(120, 700, { steps: 5 });
  await page.getByTestId('corvale-dvr-controls-seek-readout').getByText(/^-\d/).waitFor();
  await page.mouse.up();
  // A quarter into the archive, which loads at its end before it seeks.
  await expect.poll(position).toSatisfy((seconds: number) => seconds > 200 && seconds < 700);
  // The seek has to be over and the video running again before the hold is tried.
  await expectPlaying(videoOf(page));

  // A press without any movement counts as a hold, and it lasts until the button is released
  // below.
  await page.mouse.move(100, 170);
  await page.mouse.down();
  await page.getByTestId('dvr-hold-speed-pill').waitFor();
  await expect.poll(() => videoOf(page).evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(2);
  await page.mouse.up();

  await pressControl(page, 'corvale-dvr-controls-go-to-live');
  await page.getByTestId('corvale-dvr-controls-live-row').waitFor({ state: 'detached' });
});

it('Details: the sheet leads to the guests, live ones first, and follow all follows them', async () => {
  const page = await openTheatre('tamsin');
  await page.getByTestId('corvale-channel-avatar').click();
  await page.getByTestId('corvale-collaboration-pill').getByText('+2').first().click();
  await page.getByTestId('corvale-collaboration-follow-all').click();
  const buttons = page.getByTestId(/^collaborator-.*-follow$/);
  // One tap has to change all three buttons. The whole list is compared, so a missing button or
  // one with its old text fails.
  await expect.poll(() => buttons.allTextContents()).toEqual(['Following', 'Following', 'Following']);
  // The last guest shows no viewer count, so a guest who isn't live comes after those who are.
  expect(
    await page
      .getByTestId(/^collaborator-.*-link$/)
      .last()
      .textContent(),
  ).not.toContain('viewers');
});

it('Corvale stage: no coach mark keeps the controls over the first picture', async () => {
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page, ['card', 'chat_height_mark']);
  await page.goto(`${app.service.origin}/theatre/tamsin?hasPortraitRendition=true`);
  const control = page.getByTestId('player-controls-minimize');
  // The control has to appear first: a wait for `hidden` would also pass before the controls had
  // ever been there.
  await control.waitFor();
  await control.waitFor({ state: 'hidden' });
});

it('Corvale stage: tabs from the controls over the video to the chat, which lies behind them', async () => {
  const page = await openTheatre('juniper');
  await focusControl(page, 'corvale-dvr-controls-scrubber');
  await page.keyboard.press('Tab');
  // A single Tab has to get here, so the scrubber is the last stop among the controls.
  expect(await page.locator(':focus').getAttribute('aria-label')).toBe('Chat messages');
});

it('Corvale stage: a cast names its device, and the controls, which stay, cover nothing of the chat', async () => {
  const page = await openTheatre('tamsin');
  await page.setViewportSize({ width: 320, height: 568 });
  await pressControl(page, 'player-controls-cast');
  await page.getByText('Playing on Living Room TV').waitFor();
  // Without a cast, they would be gone by now.
  await waitForHiddenControls(page);
  app.service.control('chat-say', { channel: 'tamsin', login: 'mira', text: 'big screen tonight?' });
  // A click waits until nothing covers the line.
  await page.getByText('big screen tonight?').click({ timeout: 10_000 });
  const rail = await page.getByTestId('corvale-chat-size-rail').boundingBox();
  const rotate = await page.getByTestId('player-controls-rotate').boundingBox();
  // Vertical positions grow downwards: a rail at 100 with a height of 60 ends at 160, so the
  // button must start at 160 or below. A missing button counts as 0, which a visible rail exceeds,
  // and a missing rail gives no number to compare, so both fail.
  expect(rail && rail.y + rail.height).toBeLessThanOrEqual(rotate?.y ?? 0);
});

it('Corvale stage: no strip of the video shows below an open tray', async () => {
  const page = await openTheatre('juniper');
  // The tray follows the phone's appearance, the chat over the video doesn't.
  await page.emulateMedia({ colorScheme: 'light' });
  // Passed as a string, the call runs in the page, where `vexoraHost` is a global that the test's
  // own types don't know.
  await page.evaluate('vexoraHost.setDevice({ hasNotch: true })');
  await page.getByTestId('chat-tray-button-emote').click();
  const edges = (part: string) =>
    page.getByTestId(part).evaluate((element) => {
      // The two numbers are copied into a plain object, because the rectangle itself keeps them as
      // accessors and not as properties of its own.
      const { top, bottom } = element.getBoundingClientRect();
      return { top, bottom };
    });
  await page.getByTestId('corvale-tray-floor').waitFor();
  // The floor must begin exactly where the tray ends and reach the bottom of the viewport. If the
  // tray ended at 700 and the floor began at 702, `top` would be 2 and the video would show
  // through. Polling allows for a tray that is still moving.
  await expect
    .poll(async () => ({
      top: (await edges('corvale-tray-floor')).top - (await edges('chat-tray-slot')).bottom,
      bottom: (await edges('corvale-tray-floor')).bottom,
    }))
    .toEqual({ top: 0, bottom: SIZES.portrait.height });
  const colorOf = (part: string) =>
    page.getByTestId(part).evaluate((element) => getComputedStyle(element).backgroundColor);
  // Compared with the emote bar's own color, the check holds for whatever shade the light
  // appearance uses.
  expect(await colorOf('corvale-tray-floor')).toBe(await colorOf('emote-nav-bar'));
});
