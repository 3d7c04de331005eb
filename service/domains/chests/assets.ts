/*
 * Builds the lookup from URL path to page for the chest pictures, clips and rarity banners. The
 * stills and banners are SVG pages drawn in code, while the videos point at files beside this
 * module. The whole table is computed once, on import.
 */
import { darker } from '../../images/color';
import { clipPage, toPaths } from '../../images/shapes';
import { svgPage } from '../../images/svg-page';
import type { Page } from '../../part';
import { CLIPS, chest, frame, PROMPTS } from './art';
import { TIERS } from './season';

const picture = (width: number, height: number, body: string) =>
  svgPage(width, height, body, { isStretched: true });
const video = (file: string) => clipPage(new URL(`./clips/${file}`, import.meta.url));

/** Rays, dark enough for the close button on top of them. */
function banner(color: string): Page {
  // Twelve wedges in steps of 30 degrees fill the circle around the banner's centre, (200, 40). At
  // 400 units long they reach past its corners.
  const rays = Array.from(
    { length: 12 },
    (_, index) => `<path d="M0 0l400-52v104Z" transform="translate(200 40) rotate(${index * 30})"/>`,
  );
  return picture(
    400,
    80,
    `<path d="M0 0h400v80H0Z" fill="${darker(color, 0.62)}"/><g fill="${darker(color, 0.48)}">${rays.join('')}</g>`,
  );
}

/**
 * A height of 97 equals the chest's own height, so the icons are drawn at scale 1.
 */
const ICON_POSE = { x: 119.5, y: 143.5, height: 97 };

/**
 * The stills are frame 0 of the idle clip, so picture and video line up. The first tier, UNKNOWN,
 * gets no banner.
 */
const ASSETS: [name: string, page: Page][] = [
  ['chest-gold-1361497.png', picture(240, 240, toPaths(chest('premium', ICON_POSE)))],
  ['chest-silver-1361497.png', picture(240, 240, toPaths(chest('free', ICON_POSE)))],
  [
    'premium-emote-chest-open-260x260.png',
    picture(260, 260, toPaths(chest('premium', { x: 130, y: 159, height: 143, openness: 1 }))),
  ],
  ...PROMPTS.map(({ look, arrangement, stem, width, height }): [string, Page] => [
    `${stem}-still-${width}x${height}.png`,
    picture(width, height, toPaths(frame(look, arrangement, 'idle', 0))),
  ]),
  ...CLIPS.map(({ file }): [string, Page] => [file, video(file)]),
  ...TIERS.slice(1).map(({ tier, color }): [string, Page] => [
    `emote-rarity-banner-${tier.toLowerCase()}.png`,
    banner(color),
  ]),
];

export const assetPages = Object.fromEntries(
  ASSETS.map(([name, page]) => [`/dravenne-static-assets/${name}`, page]),
);
