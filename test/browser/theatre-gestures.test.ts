/*
 * Plays mouse, touch and wheel gestures on the theatre's video, and reads their effect from the
 * CSS transforms of its layers. `matrixOf` reduces a transform to a scale and an offset, which is
 * compared with `AT_REST` or a bound. `openTheatre` comes first in each test: it waits until the
 * video plays and the screen lies still, so that a gesture doesn't meet the opening movement.
 * Layers take time to settle, so their values are polled unless a helper has already waited for
 * rest.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { SIZES } from './browser';
import { expectPlaying } from './playing';

const app = withApp();

const matrixOf = (page: Page, testID: string) =>
  page.getByTestId(testID).evaluate((element) => {
    // An element without a transform computes to `none`, which `DOMMatrix` reads as the identity,
    // and so equals `AT_REST`. Only the horizontal scale is read.
    const { a, e, f } = new DOMMatrix(getComputedStyle(element).transform);
    return { scale: a, x: e, y: f };
  });
const AT_REST = { scale: 1, x: 0, y: 0 };

async function openTheatre(size?: keyof typeof SIZES): Promise<Page> {
  const page = await app.open('/?channel=orla', size);
  await expectPlaying(page.getByTestId('theatre-player').locator('video'));
  await expect.poll(() => matrixOf(page, 'theatre-screen')).toEqual(AT_REST);
  return page;
}

/**
 * Leaves the button pressed, so that a test can look at the slide halfway. The caller has to
 * release it.
 */
async function dragDown(page: Page, distance: number): Promise<void> {
  await page.mouse.move(90, 70);
  await page.mouse.down();
  await page.mouse.move(90, 70 + distance, { steps: 8 });
}

it('Theatre: springs back from a short slide, minimizes on a long one, and returns in place', async () => {
  const page = await openTheatre();
  await dragDown(page, 80);
  // The layer follows the pointer point for point: 80 down gives a y of 80.
  await expect.poll(() => matrixOf(page, 'theatre-slide')).toEqual({ ...AT_REST, y: 80 });
  await page.mouse.up();
  await expect.poll(() => matrixOf(page, 'theatre-slide')).toEqual(AT_REST);
  expect(await page.locator('.shell-mini').count()).toBe(0);

  await dragDown(page, 300);
  await page.mouse.up();
  await page.locator('.shell-mini').waitFor();
  // The slide has to be undone behind the small player, or the theatre would come back 300 points
  // too low.
  await expect.poll(() => matrixOf(page, 'theatre-slide')).toEqual(AT_REST);
});

/** Moves two fingers apart, from 100 points between them to `distance`. */
async function pinch(page: Page, distance: number): Promise<void> {
  // Playwright's own touchscreen can only tap, so two fingers need raw touch events.
  const touchscreen = await page.context().newCDPSession(page);
  // `spread` is half the distance: 50 puts the fingers at 145 and 245. The ids stay 0 and 1, which
  // lets the browser follow each finger from event to event.
  const fingers = (spread: number) => [-spread, spread].map((dx, id) => ({ id, x: 195 + dx, y: 70 }));
  await touchscreen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: fingers(50) });
  for (let spread = 50; spread <= distance / 2; spread += 2) {
    await touchscreen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: fingers(spread) });
  }
  await touchscreen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

it('Theatre: zooms with two fingers, pans instead of sliding, and zooms out with the wheel', async () => {
  const page = await openTheatre();
  await pinch(page, 300);
  const zoom = () => matrixOf(page, 'theatre-video-zoom');
  await expect.poll(async () => (await zoom()).scale).toBeGreaterThan(2);

  // Pinching may itself have moved the picture, so the pan is measured from here and not from
  // zero.
  const { y } = await zoom();
  await dragDown(page, 130);
  await page.mouse.up();
  await expect.poll(async () => (await zoom()).y).toBeGreaterThan(y + 20);
  expect(await page.locator('.shell-mini').count()).toBe(0);

  await page.keyboard.down('Control');
  await page.mouse.wheel(0, 2000);
  // The offset has to go together with the zoom, or the picture would stay shifted at its normal
  // size.
  await expect.poll(zoom).toEqual(AT_REST);
});

it('Theatre: a video that was enlarged to fill its box is so again after another app, and no other', async () => {
  const page = await openTheatre('landscape');
  const scale = async () => (await matrixOf(page, 'theatre-video-zoom')).scale;
  async function visitOtherApp(): Promise<void> {
    await page.evaluate('vexoraHost.setDevice({ isAway: true })');
    // The zoom must be seen to go while away. Otherwise the scale read after the return could be
    // one that was never reset.
    await expect.poll(scale).toBe(1);
    await page.evaluate('vexoraHost.setDevice({ isAway: false })');
    await expectAtRest(page.getByTestId('theatre-player'));
  }
  // From 100 to 140 points is a factor of 1.4, a slight zoom that should come back. The 300
  // further down is a factor of 3, which should not.
  await pinch(page, 140);
  await expect.poll(scale).toBeGreaterThan(1.2);
  await visitOtherApp();
  await expect.poll(scale).toBeGreaterThan(1.2);

  await pinch(page, 300);
  await expect.poll(scale).toBeGreaterThan(2);
  await visitOtherApp();
  expect(await scale()).toBe(1);

  // Upright, the picture fills its box by itself. A slight zoom would only keep the theatre from sliding down.
  await page.setViewportSize(SIZES.portrait);
  await expectAtRest(page.getByTestId('theatre-player'));
  await pinch(page, 120);
  await expect.poll(scale).toBeGreaterThan(1.05);
  await visitOtherApp();
  // One read is enough, since `visitOtherApp` has waited for the player to rest.
  expect(await scale()).toBe(1);
});
