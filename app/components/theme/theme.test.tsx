/*
 * Tests the theme module through its public entry: token checks, the theme context, regions,
 * lookup by name and text direction. Components are rendered into a DOM, and small probes record
 * the theme they receive. The last test switches the layout direction by installing a value, so
 * its steps depend on their order.
 */
import { render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { isRightToLeft } from '#app/platform';
import {
  commonColors,
  darkTheme,
  isRightToLeftText,
  LRM,
  lightTheme,
  overlayTheme,
  pinToLayoutDirection,
  RLM,
  resolveColorOverride,
  resolveTextShadow,
  rtlMirrorStyle,
  sizeThemeIndependent,
  ThemeProvider,
  ThemeRegion,
  toThemeShadows,
  useTheme,
} from '.';

it('sizeThemeIndependent takes only a number that is the same in all three themes', () => {
  // Builds the three maps with a single token. The cast to `never` lets a test pass values that
  // the parameter's type would refuse.
  const sizes = (dark: unknown, light: unknown, overlay: unknown) =>
    ({ dark: { gap: dark }, light: { gap: light }, overlay: { gap: overlay } }) as never;
  // A string that is wholly a number counts as that number, so '8' agrees with 8 and the result is
  // numeric.
  expect(sizeThemeIndependent('gap', sizes('8', 8, 8))).toBe(8);
  expect(() => sizeThemeIndependent('gap', sizes('8px', 8, 8))).toThrow(
    '@vexora-rn/tokens: expected numeric token "gap" in @vexora/core-ui-tokens, got "8px"',
  );
  // Each value is a valid number here; the error comes from their disagreement, and the message
  // lists all three.
  expect(() => sizeThemeIndependent('gap', sizes(8, 10, 8))).toThrow(
    '@vexora-rn/tokens: token "gap" is not theme-independent across the mobile maps (dark=8, light=10, overlay=8); surface it per-theme instead of reading dark.',
  );
});

it('toThemeShadows names the first shadow that is missing', () => {
  // Three of the five shadows are missing, and the error must name the lowest of them.
  expect(() => toThemeShadows({ 'shadow-elevation-1': 'a', 'shadow-elevation-2': 'b' })).toThrow(
    '"shadow-elevation-3"',
  );
});

it('useTheme returns the nearest theme; without a provider or a `theme`, the dark one', () => {
  const seen: Record<string, string> = {};
  const Probe = ({ name }: { name: string }) => {
    // Records the theme's name during render, under the probe's own label, so one render can
    // compare several places in the tree.
    seen[name] = useTheme().name;
    return null;
  };
  render(
    <>
      <Probe name="outside" />
      <ThemeProvider theme={lightTheme}>
        <Probe name="light" />
        <ThemeProvider>
          <Probe name="inner" />
        </ThemeProvider>
        <ThemeRegion theme="overlay">
          <Probe name="region" />
        </ThemeRegion>
      </ThemeProvider>
    </>,
  );
  // `inner` is dark although it sits inside the light provider: a provider without a `theme`
  // resets to dark instead of inheriting.
  expect(seen).toEqual({ outside: 'dark', light: 'light', inner: 'dark', region: 'overlay' });
});

it('ThemeRegion replaces single roles in a region and keeps that theme between renders', () => {
  // Must stay outside the wrapper. `ThemeRegion` memoises on the identity of this object, so a
  // literal written in the JSX would produce a new theme at each render.
  const overrides = { textBase: 'red' };
  const { result, rerender } = renderHook(useTheme, {
    wrapper: ({ children }: { children?: ReactNode }) => (
      <ThemeRegion theme="light" tokenOverrides={overrides}>
        {children}
      </ThemeRegion>
    ),
  });
  const first = result.current;
  rerender();
  // Identity matters, not just equality: `createThemeStyles` caches by theme object, and a new
  // object would make it build the styles again.
  expect(result.current).toBe(first);
  // The replaced role is the single difference; the name, sizes and other colours still come from
  // the light theme.
  expect(first).toEqual({ ...lightTheme, colors: { ...lightTheme.colors, textBase: 'red' } });
});

it('ThemeRegion paints its theme’s body colour unless its style has a background', () => {
  const { getByTestId } = render(
    <ThemeRegion theme="light" testID="painted">
      <ThemeRegion theme="dark" testID="bare" style={{ backgroundColor: 'transparent' }} />
    </ThemeRegion>,
  );
  // Reads the computed style, so the test sees which of the merged styles wins.
  const background = (id: string) => getComputedStyle(getByTestId(id)).backgroundColor;
  // This is `#f5f2fa`, step `s15` of ink, written in decimal.
  expect(background('painted')).toBe('rgb(245, 242, 250)');
  // The caller's style comes after the region's own fill in the style array, so its background
  // replaces the body colour.
  expect(background('bare')).toBe('rgba(0, 0, 0, 0)');
});

it('resolveColorOverride and resolveTextShadow find colours and shadows by name', () => {
  expect(resolveColorOverride(lightTheme, 'textAlt2')).toBe(lightTheme.colors.textAlt2);
  // `white` is not a role, so the search goes on to the fixed colours.
  expect(resolveColorOverride(lightTheme, 'white')).toBe(commonColors.white);
  // Every plain object inherits `toString`. The lookup takes own properties only; otherwise a
  // function would come back as a colour.
  expect(resolveColorOverride(lightTheme, 'toString')).toBeUndefined();
  expect(resolveColorOverride(lightTheme)).toBeUndefined();
  expect(resolveTextShadow(overlayTheme, 'overlayDropShadow')).toEqual({
    textShadowColor: '#858585',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 2,
  });
  expect(resolveTextShadow(darkTheme, 'none')).toBeUndefined();
});

// Digits, dashes and spaces have no say: "42 — مرحبا Orla" is decided by its first Arabic letter,
// and later Latin text doesn't change that. Text without letters, such as an emoji, counts as left
// to right.
it.each([
  ['Racing, مرحبا', false],
  ['42 — مرحبا Orla', true],
  ['שלום', true],
  ['Привет', false],
  ['🎉', false],
])('isRightToLeftText takes the direction of "%s" from its first letter', (text, expected) => {
  expect(isRightToLeftText(text)).toBe(expected);
});

it('pinToLayoutDirection and rtlMirrorStyle follow the current layout direction', () => {
  // Left to right must be checked first, because the test doesn't undo the install that follows.
  expect([pinToLayoutDirection('abc'), rtlMirrorStyle()]).toEqual([`${LRM}abc`, undefined]);
  isRightToLeft.install(true);
  // Both functions are called again after the switch, which shows that they read the direction at
  // each call instead of keeping an earlier one.
  expect([pinToLayoutDirection('abc'), rtlMirrorStyle()]).toEqual([
    `${RLM}abc`,
    { transform: [{ scaleX: -1 }] },
  ]);
});
