import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** Runs axe-core, in the page or in a part of it, and returns the serious violations. */
async function findingsIn(page: Page, part = 'html', options: object = {}): Promise<string[]> {
  await page.evaluate(axe);
  const { violations } = await page.evaluate(
    ([selector, given]) =>
      (globalThis as unknown as { axe: { run(part: Node, options: object): Promise<AxeResults> } }).axe.run(
        [...document.querySelectorAll(selector)].at(-1) ?? document,
        given,
      ),
    [part, options] as const,
  );
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

/** The page's serious accessibility violations. */
export const seriousFindings = (page: Page): Promise<string[]> => findingsIn(page);

/** Expects no serious violation. Polls, because contrast is too low while something fades in. */
export const expectNoFindings = (page: Page): Promise<void> =>
  expect.poll(() => seriousFindings(page)).toEqual([]);

/** By default axe-core doesn't check that controls are large enough for a finger. */
const WITH_TARGET_SIZES = { rules: { 'target-size': { enabled: true } } };

/** The same for the sheet on top, whose controls must also be large enough for a finger. */
export const expectNoFindingsInSheet = (page: Page): Promise<void> =>
  expect.poll(() => findingsIn(page, '[aria-modal=true]', WITH_TARGET_SIZES)).toEqual([]);
