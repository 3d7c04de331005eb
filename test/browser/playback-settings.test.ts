import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectNoFindings } from './findings';
import { pressControl } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();

const videoOf = (page: Page) => page.getByTestId('theatre-player').locator('video');

async function openTheatre(path = '/theatre/orla'): Promise<Page> {
  const page = await app.open(path);
  await expectPlaying(videoOf(page));
  return page;
}

async function press(page: Page, ...testIds: string[]): Promise<void> {
  for (const testId of testIds) await page.getByTestId(testId).click();
}

async function closeSheet(page: Page, testId: string): Promise<void> {
  await press(page, `${testId}-close`);
  await page.getByTestId(testId).waitFor({ state: 'detached' });
}

const lookOf = (text: Locator) =>
  text.evaluate((element) => {
    const { color, font, textShadow, textDecorationLine } = getComputedStyle(element);
    const box = element.parentElement as HTMLElement;
    const fills = [box, box.parentElement as HTMLElement].map(
      (view) => getComputedStyle(view).backgroundColor,
    );
    return { color, font, textShadow, textDecorationLine, fills };
  });

it('Playback settings: shows captions as the preview does, and keeps their style over a reload', async () => {
  const page = await openTheatre();
  await pressControl(page, 'player-controls-settings');
  await press(page, 'playback-captions-settings', 'caption-settings-enabled-toggle');
  await press(page, 'caption-preset-yellow-on-blue', 'caption-font-color-cyan');
  await press(page, 'caption-font-family', 'caption-font-family-serif');
  await page.getByRole('tab', { name: 'Window' }).click();
  await press(page, 'caption-window-color-red');
  await page.getByRole('tab', { name: 'Effects' }).click();
  await press(page, 'caption-effect-bold', 'caption-effect-underline', 'caption-edge-drop');
  await expectNoFindings(page);

  const preview = await lookOf(page.getByTestId('caption-settings-preview-text'));
  expect(preview).toMatchObject({
    color: 'rgb(0, 255, 255)',
    fills: ['rgb(0, 0, 255)', 'rgba(255, 0, 0, 0.75)'],
  });
  const onVideo = () => lookOf(page.getByTestId('caption-text').first());
  await expect.poll(onVideo).toEqual(preview);
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('drop');
  await page.reload();
  await expect.poll(onVideo).toEqual(preview);
});

it('Playback settings: plays video on a DJ channel although Audio Only was chosen elsewhere', async () => {
  const page = await openTheatre();
  await pressControl(page, 'player-controls-settings');
  await press(page, 'playback-audio-only-toggle');
  await page.getByTestId('audio-only-toggle').waitFor();
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('audio-only');
  await page.goto(`${app.service.origin}/theatre/brio`);
  await expectPlaying(videoOf(page));
  await pressControl(page, 'player-controls-settings');
  expect(await page.getByTestId('audio-only-toggle').count()).toBe(0);
});

it('Playback settings: on a small phone with large text, the switch of Audio Only lies beside the buttons', async () => {
  const page = await app.openAs('me', '/appeals');
  await page.evaluate(() => sessionStorage.setItem('device', JSON.stringify({ hasLargeText: true })));
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto(`${app.service.origin}/theatre/orla`);
  await pressControl(page, 'player-controls-settings');
  await press(page, 'playback-audio-only-toggle');
  await page.keyboard.press('Escape');
  // A click waits until nothing covers the switch.
  await page.getByTestId('audio-only-toggle-switch').click({ timeout: 10_000 });
  await page.getByTestId('audio-only-toggle').waitFor({ state: 'detached' });
});

it('Playback settings: fills every row of Video Stats, and follows an ad break in Ad Stats', async () => {
  const page = await openTheatre();
  await pressControl(page, 'player-controls-settings');
  await press(page, 'playback-video-stats-toggle');
  await expectNoFindings(page);
  await expect.poll(() => page.getByTestId('video-stats').innerText()).toMatch(/^[^–]*avc1[^–]*$/);
  await press(page, 'playback-ad-stats-toggle');
  await page.getByTestId('video-stats').waitFor({ state: 'detached' });
  await closeSheet(page, 'playback-settings');

  app.service.control('ad-break', { login: 'orla', seconds: 16, ads: 2 });
  await page.getByText('creative-1').waitFor();
  await page.getByText('creative-2').waitFor();
  await press(page, 'ad-stats-close');
  await page.getByTestId('ad-stats').waitFor({ state: 'detached' });
});
