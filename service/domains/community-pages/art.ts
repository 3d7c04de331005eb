/*
 * Draws the artwork that the community pages request, as SVG made on the spot. The two particles
 * are fixed drawings, while recap artwork is derived from a hash of the requested path, so the
 * same path gives the same picture without anything being stored.
 */
import { colorFor, darker, lighter } from '../../images/color';
import { animal, moodFor } from '../../images/faces';
import { svgPage } from '../../images/svg-page';
import type { Page } from '../../part';
import { hashOf } from '../../world/random';

const DIAMOND =
  '<path d="M26 14h48l22 26-46 52L4 40Z" fill="#38bdf8"/><path d="M26 14h48l-8 26H34Z" fill="#bae6fd"/><path d="M34 40h32L50 92Z" fill="#7dd3fc"/>';
const STAR =
  '<path d="m50 8 12 28 30 3-23 20 7 30-26-16-26 16 7-30L8 39l30-3Z" fill="#ffc53d" stroke="#ffc53d" stroke-width="8" stroke-linejoin="round"/>';

/** Every file of the folder is a mascot on a glossy ball, chosen by the file's name. */
const recapArtwork: Page = (page, service) => {
  // The extension is dropped first, so a name gives the same mascot whether it ends in .png or
  // .svg.
  const hash = hashOf(page.url.pathname.replace(/\.\w+$/, ''));
  const color = colorFor(hash);
  const ball = `<radialGradient id="b" cx=".35" cy=".25" r=".9"><stop stop-color="${lighter(color, 0.6)}"/><stop offset="1" stop-color="${darker(color, 0.6)}"/></radialGradient><circle cx="50" cy="50" r="48" fill="url(#b)"/>`;
  // The mood comes from the hash shifted by three bits, so it doesn't simply follow the lowest
  // bits.
  const mascot = `<g transform="translate(18 22) scale(.64)">${animal(hash, color, moodFor(hash >>> 3))}</g>`;
  return svgPage(100, 100, ball + mascot)(page, service);
};

export const artPages: Record<string, Page> = {
  '/zelvane/particles/diamond.png': svgPage(100, 100, DIAMOND),
  '/zelvane/particles/star.png': svgPage(100, 100, STAR),
  '/c3-vg/recap/common/': recapArtwork,
};
