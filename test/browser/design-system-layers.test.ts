/*
 * Opens specimens of the layered components, such as tooltips, menus, popovers and modals, and
 * checks where they are placed, where the focus goes and how they close. A test opens a page
 * reduced to one component, acts on it, waits with `entered` until the layer stands still, and
 * then measures boxes or runs `expectNoFindings`. Measuring earlier would catch a layer in the
 * middle of its animation. Progress bars and scroll triggers are covered at the end.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { expectNoFindings } from './findings';
import { withSpecimens } from './specimens';

const specimens = withSpecimens();

const poll = <Value>(read: () => Promise<Value>) => expect.poll(read);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The result has to travel from the page to the test as plain data. `toJSON` copies the sides and
 * sizes of the live DOMRect into such an object.
 */
const boxOf = (locator: Locator) =>
  locator.evaluate((element) => element.getBoundingClientRect().toJSON() as DOMRect);
const hasFocus = (locator: Locator) =>
  poll(() => locator.evaluate((element) => element === document.activeElement)).toBe(true);
const centerOf = ({ x, y, width, height }: DOMRect) => ({ x: x + width / 2, y: y + height / 2 });

/** Waits until `layer` has entered, so that it can be measured and has its final contrast. */
async function entered(layer: Locator) {
  await layer.waitFor();
  // Counts the animations of the layer and of everything inside it, so one that never ends would
  // keep this from returning.
  await poll(() => layer.evaluate((element) => element.getAnimations({ subtree: true }).length)).toBe(0);
  return layer;
}

it('a Tooltip flips at the edge with its arrow, and stays while the pointer crosses to it', async () => {
  const page = await specimens.open('only=Tooltip', 'desk');
  await button(page, 'Edge').hover();
  const tooltip = await entered(page.getByRole('tooltip'));
  const [anchor, label] = [await boxOf(button(page, 'Edge')), await boxOf(tooltip)];
  const arrow = centerOf(await boxOf(page.locator('.vx-tooltip-arrow')));
  // A precision of −0.5 makes `toBeCloseTo` accept a difference below 10^0.5 / 2, about 1.58 px. A
  // gap of 11 px passes for 10, and one of 12 px fails.
  expect(label.left - anchor.right).toBeCloseTo(10, -0.5);
  expect(arrow.x).toBeCloseTo(label.left, -0.5);
  expect(arrow.y).toBeCloseTo(centerOf(anchor).y, -0.5);
  // Stops 2 px into the gap of about 10 px, and 10 px below the middle of the arrow. The tooltip
  // must count as hovered there, or it would close before the pointer reached it.
  await page.mouse.move(anchor.right + 2, arrow.y + 10);
  expect(await tooltip.evaluate((element) => element.matches(':hover'))).toBe(true);
});

it('only a cut-off UserGeneratedTag has a tooltip', async () => {
  const page = await specimens.open('only=UserGeneratedTag');
  await page.locator('#short-tag').focus();
  expect(await page.getByRole('tooltip').count()).toBe(0);
  // Tab moves on from the short tag to the long one, whose tooltip then holds the full text.
  await page.keyboard.press('Tab');
  expect(await page.getByRole('tooltip').textContent()).toBe('FirstPlaythroughNoSpoilersPlease');
  await page.locator('#long-tag').blur();
  await page.getByRole('tooltip').waitFor({ state: 'detached' });
});

it.each(['dark', 'light'])(
  'a DropDownMenu is walked by keyboard and gives the focus back: %s',
  async (theme) => {
    const page = await specimens.open(`only=DropDownMenu&theme=${theme}`, 'landscape');
    await button(page, 'More options').press('Enter');
    const menu = await entered(page.getByRole('dialog'));
    await hasFocus(button(page, 'Copy link'));
    expect((await boxOf(menu)).bottom).toBeLessThanOrEqual(390);
    await expectNoFindings(page);
    // The focus starts on "Copy link". Three steps down lead to the switch, and Space turns it on,
    // which the next line reads back.
    for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Space']) await page.keyboard.press(key);
    await poll(() => page.getByRole('switch').isChecked()).toBe(true);
    await page.keyboard.press('Escape');
    await menu.waitFor({ state: 'detached' });
    await hasFocus(button(page, 'More options'));
  },
);

it.each(['top', 'right', 'bottom', 'left'])('a PopoverLayer at the %s points at its anchor', async (side) => {
  const page = await specimens.open('only=PopoverLayer');
  const anchor = await boxOf(button(page, side));
  await button(page, side).tap();
  const popover = await entered(page.getByRole('dialog', { name: 'Name the clip' }));
  const arrow = await boxOf(page.locator('.vx-layer-arrow'));
  // Each entry is the distance from the anchor's edge to the facing edge of the arrow, positive
  // when the arrow lies outside on that side. For an anchor that ends at 100 and an arrow that
  // starts at 110, `right` is 10.
  const gaps = {
    top: anchor.top - arrow.bottom,
    right: arrow.left - anchor.right,
    bottom: arrow.top - anchor.bottom,
    left: anchor.left - arrow.right,
  };
  const axis = side === 'top' || side === 'bottom' ? 'x' : 'y';
  expect(gaps[side as keyof typeof gaps]).toBeCloseTo(10, -0.5);
  expect(centerOf(arrow)[axis]).toBeCloseTo(centerOf(anchor)[axis], -0.5);

  // Each key re-renders the popover's owner.
  await hasFocus(page.getByRole('textbox'));
  // If a re-render replaced the field, the focus would be lost after the first letter and the rest
  // of "apple" would go nowhere.
  await page.keyboard.type('apple');
  expect(await page.getByRole('textbox').inputValue()).toBe('apple');
  // Takes the anchor out of the DOM behind the component's back: a popover with nothing to point
  // at has to go.
  await page.locator('button[aria-expanded=true]').evaluate((element) => element.remove());
  await popover.waitFor({ state: 'detached' });
});

it.each(['dark', 'light'])('Escape closes a tooltip first, then its Modal: %s', async (theme) => {
  const page = await specimens.open(`only=Modal&theme=${theme}`);
  await button(page, 'Medium').press('Enter');
  await entered(page.locator('.js-modal-backdrop'));
  await expectNoFindings(page);
  await page.keyboard.press('Tab');
  await page.getByRole('tooltip').waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('tooltip').waitFor({ state: 'detached' });
  // The first Escape may take only the tooltip, so the dialog is counted before the second one is
  // pressed.
  expect(await page.getByRole('dialog').count()).toBe(1);
  await page.keyboard.press('Escape');
  await hasFocus(button(page, 'Medium'));
});

it('a tap on the backdrop closes a Modal without pressing the button below', async () => {
  const page = await specimens.open('only=Modal');
  const below = centerOf(await boxOf(button(page, 'Large')));
  await button(page, 'Small').tap();
  await entered(page.locator('.js-modal-backdrop'));
  // A raw tap goes to whatever lies on top at that point. A tap through the locator of "Large"
  // would wait for the button to be uncovered.
  await page.touchscreen.tap(below.x, below.y);
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await hasFocus(button(page, 'Small'));
});

it('a ProgressBarComponent runs down and reports its end', async () => {
  const page = await specimens.open('only=ProgressBarComponent');
  await button(page, 'Run').tap();
  await page.getByText('ended').waitFor();
  const bar = page.getByRole('progressbar', { name: 'Time left' }).locator('div');
  await poll(async () => (await boxOf(bar)).width).toBe(0);
});

it('a ScrollableTrigger loads page after page, and each row reports one impression', async () => {
  const page = await specimens.open('only=ScrollableArea');
  const scrollTo = (top: number) =>
    page.locator('.scrollable-area').evaluate((area, y) => area.scrollTo(0, y), top);
  await page.getByText('2 loaded, 1 seen').waitFor();
  await scrollTo(150);
  await page.getByText('3 loaded, 2 seen, no more').waitFor();
  // Goes back to the top and then as far down as the area allows. The first rows come into view
  // again on the way, and a total of 3 seen shows that they weren't reported twice.
  await scrollTo(0);
  await scrollTo(1000);
  await page.getByText('3 loaded, 3 seen, no more').waitFor();
});
