import { expect, it } from 'vitest';
import { darkTheme } from '#app/components';
import { getCondensedZelvaneVariantColors, getZelvaneVariantColors, resolveZelvaneVariant } from '.';

it.each([
  [
    { isGoldenPelko: true, isShared: true, allTimeHighState: 'APPROACHING' },
    { theme: 'all_time_high', direction: 'LTR', sharedStyling: false, iconType: null },
  ],
  [
    { zelvaneType: 'MYTHIC', creatorColorHex: 'f00', isShared: true },
    { theme: 'mythic', direction: 'RTL', sharedStyling: true, iconType: 'mythic', themeRegion: 'dark' },
  ],
  [
    { isTreasure: true, creatorColorHex: ' ' },
    { theme: 'default', direction: 'LTR', sharedStyling: false, iconType: 'treasure' },
  ],
])('resolveZelvaneVariant: %j', (payload, variant) => {
  expect(resolveZelvaneVariant(payload)).toEqual(variant);
});

it('getZelvaneVariantColors: a bad channel colour gives the default look', () => {
  const colorsOf = (creatorColorHex: string) =>
    getZelvaneVariantColors(resolveZelvaneVariant({ creatorColorHex }), darkTheme);
  expect(colorsOf('no colour')).toEqual(colorsOf(''));
});

it.each([
  [{ isShared: true }, 'gradient'],
  [{ isShared: true, zelvaneType: 'MYTHIC' }, 'solid'],
  [{}, 'solid'],
])('getCondensedZelvaneVariantColors: %j fills with a %s', (payload, kind) => {
  expect(getCondensedZelvaneVariantColors(resolveZelvaneVariant(payload), darkTheme).progress.kind).toBe(
    kind,
  );
});
