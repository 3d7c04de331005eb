import { readFileSync } from 'node:fs';
import { send } from '../../http';
import { darker } from '../../images/color';
import type { Page } from '../../part';
import { CLIPS, chest, frame, PROMPTS, type Shape } from './art';
import { TIERS } from './season';

const toPaths = (shapes: Shape[]) =>
  shapes
    .map(
      ({ path, fill, opacity, matrix }) =>
        `<path d="${path}" fill="${fill}" opacity="${opacity}" transform="matrix(${matrix.join(' ')})"/>`,
    )
    .join('');

const image =
  (width: number, height: number, body: string): Page =>
  ({ response }) =>
    send(
      response,
      200,
      'image/svg+xml',
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="none">${body}</svg>`,
    );

const video =
  (file: string): Page =>
  ({ response }) =>
    send(response, 200, 'video/webm', readFileSync(new URL(`./clips/${file}`, import.meta.url)));

/** Rays, dark enough for the close button on top of them. */
function banner(color: string): Page {
  const rays = Array.from(
    { length: 12 },
    (_, index) => `<path d="M0 0l400-52v104Z" transform="translate(200 40) rotate(${index * 30})"/>`,
  );
  return image(
    400,
    80,
    `<path d="M0 0h400v80H0Z" fill="${darker(color, 0.62)}"/><g fill="${darker(color, 0.48)}">${rays.join('')}</g>`,
  );
}

const ICON_POSE = { x: 119.5, y: 143.5, height: 97 };

const ASSETS: [name: string, page: Page][] = [
  ['chest-gold-1361497.png', image(240, 240, toPaths(chest('premium', ICON_POSE)))],
  ['chest-silver-1361497.png', image(240, 240, toPaths(chest('free', ICON_POSE)))],
  [
    'premium-emote-chest-open-260x260.png',
    image(260, 260, toPaths(chest('premium', { x: 130, y: 159, height: 143, openness: 1 }))),
  ],
  ...PROMPTS.map(({ look, arrangement, stem, width, height }): [string, Page] => [
    `${stem}-still-${width}x${height}.png`,
    image(width, height, toPaths(frame(look, arrangement, 'idle', 0))),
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
