/*
 * Builds the right arrow glyph, the left one mirrored about x 12: 7.6 becomes 16.4.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = ['M16.4 12.77a1 1 0 0 0 0-1.54L9.64 5.6A1 1 0 0 0 8 6.37v11.26a1 1 0 0 0 1.64.77z'];

export const SourceIconGlyphArrRight = makeSourceIcon(createGlyph('SourceIconGlyphArrRight', PATHS));
