/*
 * Renders the theme components and checks the routes by which a theme reaches the page: the React
 * context, the class on an element and inline custom properties. A small probe prints what the
 * context holds, while its parent element shows what was declared for style sheets. Two tests
 * render nothing: one searches the sources under `web`, the other compares the colours of a scale.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { render, screen } from '@testing-library/react';
import { createPortal } from 'react-dom';
import { expect, it } from 'vitest';
import { ColorPalette, overlayAware, ThemeRoot, ThemeScope, TokenOverrideRegion, useTheme } from '.';
import { buildTokenSheet } from './tokens';

function Probe({ id = 'probe' }: { id?: string }) {
  const { name, tokens } = useTheme();
  return <i data-testid={id}>{`${name} ${tokens['color-accent']}`}</i>;
}

const declaredAccent = () =>
  screen.getByTestId('probe').parentElement?.style.getPropertyValue('--color-accent');

it('buildTokenSheet declares every custom property that a style sheet of the pages reads', () => {
  // The path is relative to the working directory, so the tests have to run from the folder that
  // holds `web`. Test files are left out, so that a name declared only in a test doesn't count.
  const sources = readdirSync('web', { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.(css|tsx?)$/.test(path) && !path.includes('.test.'))
    .map((path) => ({ path, text: readFileSync(`web/${path}`, 'utf8') }));
  const everything = buildTokenSheet() + sources.map(({ text }) => text).join('');
  // The optional quote lets one pattern find both `--name:` in CSS and `'--name':` in a style
  // object.
  const declared = new Set([...everything.matchAll(/(--[\w-]+)'?:/g)].map(([, name]) => name));

  // Only `var(--name)` is matched. A read with a fallback, as in `var(--name, 0)`, isn't checked.
  const unknown = sources
    .filter(({ path }) => path.endsWith('.css'))
    .flatMap(({ path, text }) => [...text.matchAll(/var\((--[\w-]+)\)/g)].map(([, name]) => ({ path, name })))
    .filter(({ name }) => !declared.has(name));
  expect(unknown).toEqual([]);
});

it('ThemeRoot keeps exactly one theme class on the root element', () => {
  const { rerender } = render(<ThemeRoot theme="light" />);
  // Rerendering keeps the same root mounted, so a class left over from `light` would show up in
  // the next line.
  rerender(<ThemeRoot theme="dark" />);
  expect(document.documentElement.className).toBe('vx-root--theme-dark');
});

it('ThemeScope carries the theme and the token overrides into a portal', () => {
  render(
    <ThemeScope theme="dark">
      <TokenOverrideRegion tokenOverrides={{ 'color-accent': 'teal' }}>
        {createPortal(
          <ThemeScope>
            <Probe />
          </ThemeScope>,
          document.body,
        )}
      </TokenOverrideRegion>
    </ThemeScope>,
  );
  // Context follows the React tree through the portal, but custom properties follow the DOM. The
  // inner scope, which names no theme, must therefore repeat both the class and the override on
  // its own element.
  expect(screen.getByText('dark teal').parentElement?.className).toBe('vx-root--theme-dark');
  expect(declaredAccent()).toBe('teal');
});

// Without `cssVars` the root's default, true, applies. With `false` the context still says teal,
// but the region's element gets no style and the property reads as an empty string.
it.each([
  [undefined, 'teal'],
  [false, ''],
])('TokenOverrideRegion with cssVars %s declares "%s"', (cssVars, declared) => {
  render(
    <TokenOverrideRegion cssVars={cssVars} tokenOverrides={{ 'color-accent': 'teal' }}>
      <Probe />
    </TokenOverrideRegion>,
  );
  expect(screen.getByTestId('probe').textContent).toBe('light teal');
  expect(declaredAccent()).toBe(declared);
});

it('overlayAware switches the theme and passes the other props on', () => {
  const Aware = overlayAware(Probe);
  render(<Aware overlay id="own" />);
  expect(screen.getByTestId('own').textContent).toMatch(/^overlay/);
});

it.each(['Purple', 'HintedGrey'])('ColorPalette: the %s scale grows lighter with each step', (scale) => {
  // Brightness is the plain sum of the three channels: `#102030` gives 16 + 32 + 48 = 96. The
  // entries keep the order in which the palette declares them.
  const brightness = Object.entries(ColorPalette)
    .filter(([name]) => name.startsWith(scale))
    .map(([, hex]) => [1, 3, 5].reduce((sum, at) => sum + Number.parseInt(hex.slice(at, at + 2), 16), 0));
  // The sorted comparison alone would accept two equal neighbours, so the 15 sums must also be
  // distinct.
  expect(new Set(brightness).size).toBe(15);
  expect(brightness).toEqual(brightness.toSorted((a, b) => a - b));
});
