/*
 * Builds the shopping cart icon from one inline string of four subpaths.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M7.5 19a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m10 0a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3M3.14 2a3 3 0 0 1 2.99 2.79l.01.21H19.8a2 2 0 0 1 1.97 2.36l-1.64 9A2 2 0 0 1 18.17 18H6.92a2 2 0 0 1-2-1.86l-.8-11.21a1 1 0 0 0-1-.93H3a1 1 0 0 1 0-2zM19.8 7H6.3l.64 9h11.24z',
];

/**
 * Sets `mirrorInRtl`, unlike the previous and next arrows, which are swapped as a pair instead.
 */
export const SourceIconShoppingCart = makeSourceIcon(createGlyph('SourceIconShoppingCart', PATHS), {
  mirrorInRtl: true,
});
