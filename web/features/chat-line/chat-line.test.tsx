/*
 * Checks the chat line's helpers through the folder's index: name colours, badge lookup, the
 * patterned background and the censored word. The colour cases measure contrast with culori's own
 * function, independently of the code under test. Several inputs are awkward on purpose, such as
 * unparsable colours, null badges and names that objects inherit.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { wcagContrast } from 'culori';
import { expect, it } from 'vitest';
import {
  BadgeSetsIndex,
  badgeVersionsBySet,
  MessageTextFragment,
  patternedTextBackground,
  readableNameColor,
} from '.';

// Covers the fixed grey for near-black, a readable colour returned as six capital digits, the
// `rgb()` form, and unparsable text, which reads as black.
it.each([
  ['#000000', 'dark', '7A7A7A'],
  ['#fff', 'dark', 'FFFFFF'],
  ['rgb(0, 0, 255)', 'light', '0000FF'],
  ['junk', 'light', '000000'],
] as const)('readableNameColor(%s, %s) is %s', (color, theme, expected) => {
  expect(readableNameColor(color, theme)).toBe(expected);
});

// In `#240000` red is 36, just outside the near-black shortcut, so the dark theme has to lighten
// it step by step.
it.each(['#0000FF', '#240000', '#FFFF00', '#2E8B57', '#808080'])(
  'readableNameColor makes %s readable in both themes',
  (color) => {
    // This background and the light one below must equal those in `THEMES`, or the test measures
    // against the wrong page colour.
    expect(wcagContrast(`#${readableNameColor(color, 'dark')}`, '#0F0E11')).toBeGreaterThanOrEqual(4.5);
    expect(wcagContrast(`#${readableNameColor(color, 'light')}`, '#FAF9FA')).toBeGreaterThanOrEqual(4.5);
  },
);

it("BadgeSetsIndex prefers the channel's badge and falls back by version", () => {
  const badge = (version: string, from: string) => ({
    setID: 'sub',
    version,
    clickAction: 'SUBSCRIBE',
    from,
  });
  const index = new BadgeSetsIndex(
    [badge('1', 'global'), badge('2', 'global'), null],
    [badge('1', 'own')],
    'orla',
  );
  // The null entry isn't counted.
  expect(index.count).toBe(3);
  expect(index.getBadge('sub', '1')).toMatchObject({ from: 'own', channelName: 'orla' });
  expect(index.getBadge('sub', '2')?.from).toBe('global');
  expect(index.getBadge('constructor', 'name')).toBeUndefined();
  // Both badges belong to one set, so the later version replaces the earlier.
  expect(badgeVersionsBySet([badge('1', ''), null, badge('2', '')])).toEqual({ sub: '2' });
  expect(badgeVersionsBySet(null).constructor).toBeUndefined();
});

it('patternedTextBackground keeps hostile text inside the SVG and the url()', () => {
  // Mixes a quote, markup, a hash, an emoji and a lone surrogate, on which `encodeURIComponent`
  // throws.
  const value = patternedTextBackground('"</text>#😀\ud83d', 'FFFFFF') ?? '';
  // The pattern matches only if no raw quote or hash is left in the encoded part.
  const [, encoded = ''] = /^url\("data:image\/svg\+xml;utf8,([^"#]+)"\)$/.exec(value) ?? [];
  const rows = new DOMParser()
    .parseFromString(decodeURIComponent(encoded), 'image/svg+xml')
    .querySelectorAll('text');
  expect([...rows].map((row) => row.getAttribute('fill'))).toEqual(['lightgrey', 'lightgrey', 'lightgrey']);
  expect(patternedTextBackground('')).toBeUndefined();
});

it('MessageTextFragment toggles a censored word', () => {
  render(<MessageTextFragment content="darn" isCensored />);
  // The first click reveals the word and the second hides it again, so the final check proves both
  // directions.
  fireEvent.click(screen.getByText('<hidden>'));
  fireEvent.click(screen.getByText('darn'));
  expect(screen.queryByText('darn')).toBeNull();
});
