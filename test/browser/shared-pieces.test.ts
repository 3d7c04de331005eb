import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withStage } from './stage';

const stage = withStage();
const poll = <T>(read: () => Promise<T>) => expect.poll(read);
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

type Drag = (page: Page, x: number, y: number, distance: number) => Promise<void>;

const byMouse: Drag = async ({ mouse }, x, y, distance) => {
  await mouse.move(x, y);
  await mouse.down();
  await mouse.move(x, y + distance, { steps: 8 });
  await mouse.up();
};

const byFinger: Drag = async (page, x, y, distance) => {
  const input = await page.context().newCDPSession(page);
  for (let step = 0; step <= 8; step++) {
    const touchPoints = [{ x, y: y + (distance * step) / 8 }];
    await input.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints });
  }
  await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
};

it.each([
  ['ScrollView', 'mouse', byMouse],
  ['ScrollView', 'finger', byFinger],
  ['LegendList', 'mouse', byMouse],
  ['LegendList', 'finger', byFinger],
])('PullToRefresh: a long pull from the top of a %s by %s refreshes', async (kind, _, drag) => {
  const page = await stage.open('only=PullToRefresh');
  const list = page.getByTestId(kind);
  const row = list.getByText('Row 1', { exact: true });
  const { x, y } = (await row.boundingBox()) ?? expect.unreachable();
  const status = () => page.getByText(`${kind}:`).textContent();

  await drag(page, x + 100, y, 60);
  expect(await status()).toBe(`${kind}: 0 refreshes, 0 presses`);
  await drag(page, x + 100, y, 140);
  await poll(status).toBe(`${kind}: 1 refreshes, 0 presses`);
  await list.getByRole('progressbar').waitFor({ state: 'detached' });

  await list.evaluate((box) => {
    for (const element of box.querySelectorAll('*')) element.scrollTop = 600;
  });
  await drag(page, x + 100, y, 140);
  expect(await status()).toContain('1 refreshes');
});

it('LottieView plays, holds its frame while paused, and applies colour filters', async () => {
  const page = await stage.open('only=LottieView');
  const rings = page.getByTestId('lottie-loop');
  const pose = () => rings.locator('g[transform]').first().getAttribute('transform');
  const strokes = () =>
    rings.locator('[stroke]').evaluateAll((paths) => paths.map((path) => path.getAttribute('stroke')));
  await poll(strokes).toEqual(['rgb(0,200,83)', 'rgb(153,102,255)']);
  await poll(pose).not.toBe(await pose());

  await press(page, 'Pause');
  const held = await pose();
  await press(page, 'Tint');
  await poll(strokes).toEqual(['rgb(153,102,255)', 'rgb(153,102,255)']);
  expect(await pose()).toBe(held);
  await press(page, 'Play');
  await poll(pose).not.toBe(held);
});

it('TransparentVideo shows real transparency, from the paused first frame on', async () => {
  const page = await stage.open('only=TransparentVideo');
  const canvas = page.getByTestId('clip').locator('canvas');
  /** The alpha of a pixel in tenths, since the encoding is lossy. */
  const alphaAt = (x: number, y: number) =>
    canvas.evaluate(
      (element: HTMLCanvasElement, at) =>
        Math.round((element.getContext('2d')?.getImageData(at.x, at.y, 1, 1).data[3] ?? 0) / 25.5),
      { x, y },
    );
  const [core, halo, corner, moon] = [
    () => alphaAt(120, 120),
    () => alphaAt(120, 60),
    () => alphaAt(5, 5),
    () => alphaAt(220, 120),
  ];
  await poll(core).toBe(10);
  expect([await halo(), await corner(), await moon()]).toEqual([5, 0, 10]);
  await press(page, 'Play');
  await poll(moon).toBe(0);
  await page.getByTestId('broken-clip').locator('img').waitFor({ state: 'attached' });
});

it('an alert answers with its button, and with Cancel on Escape unless it insists', async () => {
  const page = await stage.open('only=Alerts');
  await press(page, 'Ask');
  await page.keyboard.press('Escape');
  await page.getByText('Answer: cancel').waitFor();

  await press(page, 'Insist');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await press(page, 'Reset');
  await page.getByText('Answer: reset').waitFor();

  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await press(page, 'Copy');
  await page.getByRole('alertdialog', { name: 'Copied', exact: true }).waitFor();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('Hello');
});

it('TrayContainer is as high as its body up to the cap, and keeps its footer in view', async () => {
  const page = await stage.open('only=TrayContainer', 'landscape');
  const boxOf = async (id: string) => (await page.getByTestId(id).boundingBox()) ?? expect.unreachable();
  const tray = await boxOf('tray-container');
  const footer = await page.getByText('The footer stays').boundingBox();
  expect([tray.height, (await boxOf('short-tray')).height]).toEqual([195, 36]);
  expect(footer?.y).toBeLessThan(tray.y + tray.height);
});
