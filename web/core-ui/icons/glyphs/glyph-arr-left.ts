/*
 * Builds the small left arrow glyph from a single outline kept inline.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = ['M7.6 12.77a1 1 0 0 1 0-1.54l6.76-5.63a1 1 0 0 1 1.64.77v11.26a1 1 0 0 1-1.64.77z'];

export const SourceIconGlyphArrLeft = makeSourceIcon(createGlyph('SourceIconGlyphArrLeft', PATHS));
