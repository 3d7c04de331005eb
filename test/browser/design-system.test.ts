/*
 * Checks the design system's specimens as a whole and then a few components that depend on real
 * layout: the grid, the gliding of a transition group, the press area of a button and a search
 * field with results. `specimens.open` picks the components, theme and direction through its
 * query, and positions are read from the page with `boxOf`.
 */
import type { Locator } from 'playwright-core';
import { expect, it } from 'vitest';
import { expectNoFindings } from './findings';
import { withSpecimens } from './specimens';

const specimens = withSpecimens();

const boxOf = (locator: Locator) =>
  locator.evaluate((element) => element.getBoundingClientRect().toJSON() as DOMRect);

it.each([
  ['dark', 'ltr'],
  ['light', 'rtl'],
])('all specimens are accessible and fit a phone: %s, %s', async (theme, dir) => {
  const page = await specimens.open(`theme=${theme}&dir=${dir}`);
  const main = page.getByRole('main');
  // The checker only measures contrast inside the viewport.
  await page.setViewportSize({ width: 360, height: await main.evaluate((frame) => frame.scrollHeight) });
  await expectNoFindings(page);
  // The difference is what sticks out sideways, so 0 means that nothing has to be scrolled at a
  // width of 360.
  expect(await main.evaluate((frame) => frame.scrollWidth - frame.clientWidth)).toBe(0);
});

it('Grid reflows by the width of the page and of its container', async () => {
  const page = await specimens.open('only=Grid');
  // Boxes in one row share their top edge, so the number of different tops is the number of rows:
  // tops of 0, 0, 120 and 120 make 2.
  const rowsOf = async (...names: string[]) => {
    const boxes = await Promise.all(names.map((name) => boxOf(page.locator(`[data-column=${name}]`))));
    return new Set(boxes.map(({ top }) => top)).size;
  };
  for (const [width, rows] of [
    [360, 4],
    [800, 2],
    [1200, 1],
  ] as const) {
    await page.setViewportSize({ width, height: 800 });
    await expect.poll(() => rowsOf('One', 'Two', 'Three', 'Four')).toBe(rows);
  }
  expect(await rowsOf('Five', 'Six')).toBe(2);
  // Only the container changes while the page stays 1200 px wide, so a grid that looked at the
  // page alone would keep its two rows.
  await page.locator('[data-container]').evaluate((box) => box.style.setProperty('width', '400px'));
  expect(await rowsOf('Five', 'Six')).toBe(1);
});

it('TransitionGroup glides the items from their old places when one leaves', async () => {
  const page = await specimens.open('only=TransitionGroup');
  const item = (number: number) => page.getByRole('button', { name: `Item ${number}` });
  const [first, second] = [await boxOf(item(1)), await boxOf(item(2))];

  // Read in the task of the click, before a frame can advance the transition.
  const start = await item(1).evaluate(async (button: HTMLElement) => {
    const next = button.parentElement?.nextElementSibling;
    button.click();
    // Lets pending microtasks run, where an update started by the click can be applied, without
    // giving the browser a chance to draw.
    await Promise.resolve();
    const running = document.getAnimations();
    const left = next?.getBoundingClientRect().left;
    return { left, glides: running.some(({ effect }) => (effect as KeyframeEffect).target === next) };
  });
  expect(start.glides).toBe(true);
  // The second item already has its new place in the layout, yet is still drawn at the old one:
  // the animation starts from there.
  expect(start.left).toBeCloseTo(second.left, -0.5);

  await item(1).waitFor({ state: 'detached' });
  await expect.poll(async () => (await boxOf(item(2))).left).toBe(first.left);
});

it('a small button takes a press just outside its edge', async () => {
  const page = await specimens.open('only=TransitionGroup');
  const add = page.getByRole('button', { name: 'Add' });
  // Waits until the new page's buttons take presses.
  await add.click({ trial: true });
  const { left, width, top } = await boxOf(add);
  // Aims 4 px above the top edge by coordinates, since a click through the locator would go to the
  // button's middle.
  await page.mouse.click(left + width / 2, top - 4);
  await page.getByRole('button', { name: 'Item 6' }).waitFor();
});

it('SearchWithResults takes a tap on a result', async () => {
  const page = await specimens.open('only=SearchWithResults');
  await page.getByRole('combobox').fill('or');
  await expectNoFindings(page);
  await page.getByRole('option', { name: 'nora_plays' }).tap();
  await page.getByRole('listbox').waitFor({ state: 'detached' });
  expect(await page.getByRole('combobox').inputValue()).toBe('nora_plays');
});
