import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { expectNoFindings } from './findings';
import { withStage } from './stage';

const stage = withStage();

/** Moves a finger over the screen, and rests before it leaves unless it is a throw. */
async function drag(page: Page, [x, y]: [number, number], [dx, dy]: [number, number], rests = true) {
  const session = await page.context().newCDPSession(page);
  // The events carry their own times: a busy machine would otherwise slow a throw down to a drag.
  let time = Date.now();
  async function pass(ms: number): Promise<void> {
    time += ms;
    await page.waitForTimeout(ms);
  }
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part = 0) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      timestamp: time / 1000,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + dx * part, y: y + dy * part }],
    });
  await touch('touchStart');
  for (let step = 1; step <= 10; step++) {
    await pass(16);
    await touch('touchMove', step / 10);
  }
  await pass(rests ? 150 : 16);
  await touch('touchEnd');
}

const topOf = (page: Page, name: string) => async () =>
  Math.round((await page.getByRole('heading', { name }).boundingBox())?.y ?? Number.NaN);

it('drags a sheet between its heights and away, and reports the close once', async () => {
  const page = await stage.open('only=BottomSheet');
  await page.getByText('Two heights').click();
  const top = topOf(page, 'Two heights');
  await expect.poll(top).toBe(448);
  await drag(page, [150, 440], [0, -260]);
  await expect.poll(top).toBe(110);
  // The body keeps its scroll.
  await drag(page, [150, 600], [0, -200]);
  const firstRow = page.getByText('Row 1', { exact: true });
  await expect.poll(async () => (await firstRow.boundingBox())?.y).toBeLessThan(110);
  expect(await top()).toBe(110);
  await drag(page, [150, 120], [0, 300]);
  await expect.poll(top).toBe(448);
  await drag(page, [150, 450], [0, 200], false);
  await page.getByText('Two heights (closed 1)').waitFor();
  await page.getByTestId('sheet').waitFor({ state: 'detached' });
});

it.each([
  ['BottomSheet', 'With a question', 'Ask'],
  ['BottomSheet', 'At the side'],
  ['ConfirmationDialog', 'Block'],
  ['Controls', 'Default'],
])('layers are accessible, and Escape returns to the opener: %s, %s', async (only, ...taps) => {
  const page = await stage.open(`only=${only}`);
  for (const tap of taps) await page.getByText(tap, { exact: true }).click();
  // Wait for the fade-in, during which contrast is too low.
  await page.waitForTimeout(400);
  await expectNoFindings(page);
  for (let left = taps.length - 1; left >= 0; left--) {
    await page.keyboard.press('Escape');
    // A second layer would take as long to go.
    await page.waitForTimeout(400);
    await expect.poll(() => page.getByRole('dialog').count()).toBe(left > 0 ? 1 : 0);
    await expect.poll(() => page.locator(':focus').textContent()).toContain(taps[left]);
  }
});

it.each([
  ['ltr', 'ArrowRight', 300],
  ['rtl', 'ArrowLeft', 90],
])('moves a slider by hand and by key: %s', async (dir, forwards, far) => {
  const page = await stage.open(`only=Range&dir=${dir}`);
  const slider = page.getByTestId('red');
  await slider.focus();
  await page.keyboard.press(forwards);
  await page.keyboard.press(forwards);
  await page.getByText('Red 122').waitFor();
  const y = ((await slider.boundingBox())?.y ?? 0) + 22;
  const value = async () => Number(await slider.getAttribute('aria-valuenow'));
  await drag(page, [195, y], [far - 195, 0]);
  const dragged = await value();
  expect(dragged).toBeGreaterThan(190);
  // A vertical drag scrolls the page instead.
  await drag(page, [195, y], [20, 120]);
  expect(await value()).toBe(dragged);
  // The same value is reported again after something else has set the slider.
  await page.getByText('Reset').click();
  await page.getByText('Red 0').waitFor();
  await page.touchscreen.tap(far, y);
  await expect.poll(value).toBe(dragged);
});
