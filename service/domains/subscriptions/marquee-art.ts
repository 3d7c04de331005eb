/*
 * Draws the marquee's pictures as SVG and maps each request path to a page that serves it. `ART`
 * holds a size and a markup body for each path, `puffs` supplies the repeated circles, and
 * `svgPage` wraps the result. The domain merges the finished map with its other pages.
 */
import { svgPage } from '../../images/svg-page';
import type { Drawing, Page } from '../../part';

/**
 * Circles are painted in list order, so a later one covers an earlier one where they overlap.
 */
const puffs = (radius: number, centers: number[][]) =>
  centers
    .map(
      ([x, y]) =>
        `<circle cx="${x}" cy="${y}" r="${radius}" fill="#fff6dc" stroke="#f3c969" stroke-width="1.5"/>`,
    )
    .join('');

/**
 * Centres within the 130 by 160 bucket picture. At radius 17 the lowest row, at y 46, reaches down
 * to 63, and the bucket that starts at y 54 is painted afterwards and hides that edge.
 */
const HEAP = [
  [65, 20],
  [42, 28],
  [88, 28],
  [24, 46],
  [106, 46],
  [52, 46],
  [78, 46],
];
/**
 * With radius 11 these span 2 to 46 across and 3 to 45 down, which fits the 48 by 48 picture.
 */
const KERNEL = [
  [24, 14],
  [13, 26],
  [35, 25],
  [25, 34],
];

const ART: Record<string, Drawing> = {
  '/dravenne-static-assets/sub-benefits-marquee-star-sprite.png': {
    width: 48,
    height: 48,
    body: '<path d="M24 0q3 21 24 24-21 3-24 24-3-21-24-24 21-3 24-24z" fill="#ffe58a"/>',
  },
  '/c3-vg/recap/common/motion/cosmic-aura.png': {
    width: 600,
    height: 190,
    body: '<radialGradient id="a"><stop stop-color="#ff7ad9"/><stop offset=".45" stop-color="#9a5cff" stop-opacity=".65"/><stop offset="1" stop-color="#5c7cff" stop-opacity="0"/></radialGradient><ellipse cx="300" cy="95" rx="300" ry="95" fill="url(#a)"/>',
  },
  '/c3-vg/recap/common/3D/opt/PopCorn.png': {
    width: 130,
    height: 160,
    body: `${puffs(17, HEAP)}<path d="M12 54h106l-15 104H27z" fill="#fff"/><path d="M12 54h21l9 104H27zM54 54h22l-3 104H57zM97 54h21l-15 104H88z" fill="#ee3d5a"/><circle cx="65" cy="104" r="21" fill="#ffcd4d"/><path d="M58 93l19 11-19 11z" fill="#451093"/>`,
  },
  '/dravenne-static-assets/sub-benefits-marquee-kernel-2.png': {
    width: 48,
    height: 48,
    body: puffs(11, KERNEL),
  },
};

/** The pictures that the benefits marquee fetches into its animations. */
export const marqueeArt = Object.fromEntries(
  Object.entries(ART).map(([path, { width, height, body }]): [string, Page] => [
    path,
    svgPage(width, height, body),
  ]),
);
