/*
 * Opens the stage page with a query that picks the theme, the direction or a single component,
 * then checks its accessibility or its computed styles.
 */
import { expect, it } from 'vitest';
import { expectNoFindings } from './findings';
import { withStage } from './stage';

const stage = withStage();

it.each([
  ['dark', 'ltr'],
  ['light', 'rtl'],
  ['overlay', 'ltr'],
])('components have no serious accessibility findings: %s, %s', async (theme, dir) => {
  const page = await stage.open(`theme=${theme}&dir=${dir}`);
  await expectNoFindings(page);
});

it('renders spans in the size of the surrounding text, and bold ones in the bold font', async () => {
  const page = await stage.open('only=CoreText');
  const fontOf = (text: string) =>
    page.getByText(text, { exact: true }).evaluate((element) => {
      // A limit of one keeps just the first family: `Inter-SemiBold, sans-serif` becomes
      // `Inter-SemiBold`, without its fallbacks.
      const { fontSize, fontFamily } = getComputedStyle(element);
      return `${fontSize} ${fontFamily.split(',', 1)}`;
    });
  expect(await Promise.all(['bold name', 'aside'].map(fontOf))).toEqual([
    '14px Inter-SemiBold',
    '14px Inter-Regular',
  ]);
});
