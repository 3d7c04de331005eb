/*
 * Draws the icons of rewards as SVG from a table of outlines, looked up by the picture names that
 * the catalogue uses.
 */
import type { Picture } from '../../part';

/**
 * Paths on a 24 by 24 grid. A picture name in the catalogue needs an entry here, or its image is
 * null. Tiny strokes such as 'h.1' show as dots because the line caps are round.
 */
const OUTLINES: Record<string, string | undefined> = {
  bolt: 'M13 3 5 14h6l-1 7 9-11h-6z',
  clock: 'M12 3a9 9 0 1 0 .01 0zM12 7v5l3 3',
  crown: 'M4 18 3 7l5 4 4-6 4 6 5-4-1 11z',
  dice: 'M4 4h16v16H4zM8 8h.1M16 8h.1M12 12h.1M8 16h.1M16 16h.1',
  drop: 'M12 3c4 5 6 8 6 12a6 6 0 0 1-12 0c0-4 2-7 6-12z',
  flag: 'M6 21V4h13l-3 4 3 4H6',
  heart: 'M12 20 4.5 12A4.6 4.6 0 0 1 12 7a4.6 4.6 0 0 1 7.5 5z',
  key: 'M7 8a4 4 0 1 0 .01 0zM11 12h10v4M17 12v3',
  letter: 'M3 6h18v13H3zM3 6l9 8 9-8',
  moon: 'M20 15A9 9 0 1 1 9 4a8 8 0 0 0 11 11z',
  note: 'M9 18V5l10-2v13M9 18a3 3 0 1 1 0-.1M19 16a3 3 0 1 1 0-.1',
  question: 'M8 8a4 4 0 1 1 6 3.5c-2 1-2 2-2 3.5M12 20h.1',
  smile: 'M12 3a9 9 0 1 0 .01 0zM9 10h.1M15 10h.1M8 14c2 3 6 3 8 0',
  speech: 'M4 4h16v12h-9l-5 4v-4H4zM8 8h8M8 12h5',
  star: 'm12 3 3 6 6 1-4 5 1 6-6-3-6 3 1-6-4-5 6-1z',
  wand: 'M4 20 15 9M17 2v3M22 7h-3M11 4l1 2M20 13l-2-1',
};

/** A white outline, for a reward's coloured tile. */
export const rewardPicture: Picture = (name) => {
  const path = OUTLINES[name];
  if (!path) return null;
  const stroke = 'stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"';
  // Without fill="none", SVG would fill the shapes with black.
  return { width: 24, height: 24, body: `<path d="${path}" fill="none" ${stroke}/>` };
};
