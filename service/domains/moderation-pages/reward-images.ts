/*
 * Answers an image path with an SVG drawn on the fly from one table of icon outlines, or returns
 * false if the path names no known icon.
 */
import { send } from '../../http';
import { EMOTE_MODIFIERS } from '../../images/emote-modifiers';
import type { Page } from '../../part';

const ICONS = new Map([
  ['greyscale', EMOTE_MODIFIERS[0]?.icon],
  ['horizontal-flip', 'M11 3h2v18h-2ZM9 6v12H2Zm6 0 7 12h-7Z'],
  ['sunglasses', 'M2 8h20v3l-2 5h-5l-2-5h-2l-2 5H4l-2-5Z'],
  ['thinking', 'M8 4h9a5 5 0 0 1 0 10H8A5 5 0 0 1 8 4ZM6 16h3v3H6Zm-3 4h2v2H3Z'],
  ['squished', EMOTE_MODIFIERS[2]?.icon],
]);

/** Draws /automatic-reward-images/<modifier>-<light|dark>-<scale>.png. Browsers go by the content type. */
export const rewardImage: Page = ({ response, url }) => {
  // "/horizontal-flip-light-2.png" yields "horizontal-flip", "light" and "2". Without a match the
  // name is empty, and the lookup below finds nothing.
  const [, name = '', variant, scale] = /\/([a-z-]+)-(light|dark)-([124])\.png$/.exec(url.pathname) ?? [];
  const icon = ICONS.get(name);
  if (!icon) return false;
  // Scales 1, 2 and 4 give 28, 56 and 112 pixels; the view box stays at 24 units, so the outline
  // stretches to fit.
  const size = 28 * Number(scale);
  const path = `<path fill-rule="evenodd" fill="${variant === 'light' ? '#fff' : '#111'}" d="${icon}"/>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 24 24">${path}</svg>`;
  return send(response, 200, 'image/svg+xml', svg);
};
