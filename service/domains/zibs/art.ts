/*
 * Draws gem bundles, a star, speed lines and example cheermotes as SVG text, and collects them in
 * one map from path to page. The pictures are composed once, when the module loads, and the larger
 * ones are built from the same gem.
 */
import { darker, lighter } from '../../images/color';
import { animal, moodFor } from '../../images/faces';
import { svgPage } from '../../images/svg-page';
import type { Page } from '../../part';

/**
 * The shape is drawn in a box of 100 by 100. SVG applies the transforms from right to left, so its
 * middle moves to the origin first, and `x` and `y` are where that middle ends up, whatever the
 * turn and scale.
 */
const gem = (x: number, y: number, scale: number, turn: number, color: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale}) translate(-50 -50)" stroke="${darker(color, 0.45)}" stroke-width="2.5" stroke-linejoin="round"><path d="M50 6 86 40 50 94 14 40Z" fill="${color}"/><g stroke="none"><path d="M50 8 64 40 50 92 36 40Z" fill="${lighter(color, 0.45)}"/><path d="M16 40h68L50 8Z" fill="#fff" opacity=".35"/></g></g>`;

/** A fan of gems, the outer ones behind. */
function fan(pairs: number, color: string): string {
  // SVG paints later shapes on top, so the steps count down: 3 pairs are drawn as 3, 2, 1. Each
  // step outwards is lower, smaller, darker and more tilted.
  const sides = Array.from({ length: pairs }, (_, index) => pairs - index).flatMap((step) =>
    [-1, 1].map((side) =>
      gem(
        178 + side * step * 33,
        92 + step * 9,
        1.15 - step * 0.14,
        side * step * 13,
        darker(color, step * 0.06),
      ),
    ),
  );
  // The middle gem comes last to lie in front, and it grows with the number of pairs. With 0 pairs
  // it stands alone.
  return sides.join('') + gem(178, 88, 1.05 + pairs * 0.11, 0, color);
}

/**
 * Holds the size used in the file name, the number of gem pairs beside the middle one, and the
 * colour. Three pairs make seven gems.
 */
const BUNDLES = [
  [95, 0, '#c9cfdb'],
  [245, 0, '#c98bff'],
  [510, 1, '#ff8bd8'],
  [1050, 1, '#2fdcc8'],
  [2750, 2, '#6ee06a'],
  [5550, 3, '#3db4ff'],
  [11_500, 4, '#ffb02e'],
] as const;

const STAR = '<path d="M47 45q4 30 28 34q-24 4-28 34q-4-30-28-34q24-4 28-34Z" fill="#fff3c4"/>';

/**
 * 18 wedges, 20 degrees apart, fill the full circle around 300, 169, the middle of the 600 by 338
 * page.
 */
const SPEED_LINES = Array.from(
  { length: 18 },
  (_, index) =>
    `<path d="M300 169 640 146v46Z" transform="rotate(${index * 20} 300 169)" fill="#fff" opacity=".09"/>`,
).join('');

const PARTNER_COLORS = ['#f08a3c', '#3cb6f0', '#e05aa8', '#6cc24a'];

const partner = (color: string, index: number) =>
  `<g transform="translate(2 10) scale(.82)">${animal(index, color, moodFor(index))}</g>${gem(78, 76, 0.45, 12, '#9c3ee8')}`;

const at = (name: string, page: Page) => [`/dravenne-static-assets/${name}.png`, page] as const;

/** The pictures of the bundle animations, and the example cheermotes of partners. */
export const artPages = Object.fromEntries([
  at('zibs/star', svgPage(95, 158, STAR)),
  at('zibs/speed-lines', svgPage(600, 338, SPEED_LINES)),
  ...BUNDLES.map(([size, pairs, color]) => at(`zibs/bundle-${size}`, svgPage(357, 177, fan(pairs, color)))),
  ...PARTNER_COLORS.map((color, index) =>
    at(`partner-cheermote-${index + 1}`, svgPage(100, 100, partner(color, index))),
  ),
]);
