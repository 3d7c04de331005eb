/*
 * Renders icons to real svg elements and checks their markup. One test sweeps the whole
 * `source-icons` module, so it also covers icons added later; the others take single icons through
 * labelling, sizing, colour and writing direction.
 */
import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, it } from 'vitest';
import {
  InlineEndArrowIcon,
  InlineStartArrowIcon,
  NextArrowIcon,
  PreviousArrowIcon,
  type SourceIconProps,
} from '.';
import * as icons from './source-icons';

const svgOf = (icon: ReactNode) => render(icon).container.firstElementChild as SVGElement;

// The direction sits on the document, which all tests here share, so it must not outlast its test.
afterEach(() => document.documentElement.removeAttribute('dir'));

it('the icon set has 89 different icons, of which only the cart is mirrored and five have a smaller frame', () => {
  // The slice cuts the ten letters of "SourceIcon". A module namespace lists its exports in
  // alphabetical order, so the expected lists below are alphabetical whatever the order in the
  // source.
  const drawn = Object.entries(icons).map(([name, Icon]) => ({ name: name.slice(10), svg: svgOf(<Icon />) }));
  const named = (test: (svg: SVGElement) => unknown) =>
    drawn.filter(({ svg }) => test(svg)).map(({ name }) => name);
  expect(named((svg) => svg.children.length >= 1 && svg.children.length <= 3)).toHaveLength(89);
  // `innerHTML` leaves out the svg's own attributes, so the same paths on another frame would
  // still count as a duplicate.
  expect(new Set(drawn.map(({ svg }) => svg.innerHTML)).size).toBe(89);
  expect(named((svg) => svg.style.transform)).toEqual(['ShoppingCart']);
  expect(named((svg) => svg.getAttribute('width') !== '24')).toEqual([
    'FacebookLegacy',
    'Smallhide',
    'Smalllock',
    'Smallplus',
    'Smalluser',
  ]);
});

// An explicit `aria-labelledby` wins over `titleId`, because the glyph spreads its other props
// after it.
it.each<[SourceIconProps, string | null, string | undefined]>([
  [{}, null, undefined],
  [{ titleId: 'a' }, 'a', undefined],
  [{ title: 'Locked' }, null, '<title>Locked</title>'],
  [{ title: 'Locked', titleId: 'a', 'aria-labelledby': 'b' }, 'b', '<title id="a">Locked</title>'],
])('an icon with %j is labelled by %s and has the title %s', (props, labelledBy, title) => {
  const svg = svgOf(<icons.SourceIconLock {...props} />);
  expect(svg.getAttribute('aria-labelledby')).toBe(labelledBy);
  expect(svg.querySelector('title')?.outerHTML).toBe(title);
});

it('an icon scales a small glyph to `size` and fills it with `fillColor`', () => {
  // The `viewBox` keeps its 16 units, so at 24 pixels the shape is drawn 1.5 times as large.
  const svg = svgOf(<icons.SourceIconSmalllock size={24} fillColor="warn" />);
  expect(['width', 'height', 'viewBox'].map((name) => svg.getAttribute(name))).toEqual([
    '24',
    '24',
    '0 0 16 16',
  ]);
  expect(svg.style.fill).toBe('var(--color-fill-warn)');
});

it.each([
  ['ltr', PreviousArrowIcon, NextArrowIcon],
  ['rtl', NextArrowIcon, PreviousArrowIcon],
])('InlineStartArrowIcon and InlineEndArrowIcon follow the direction %s', (dir, Start, End) => {
  document.documentElement.dir = dir;
  expect(svgOf(<InlineStartArrowIcon size={12} />)).toEqual(svgOf(<Start size={12} />));
  expect(svgOf(<InlineEndArrowIcon />)).toEqual(svgOf(<End />));
});
