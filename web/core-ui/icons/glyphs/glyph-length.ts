/*
 * Builds the length glyph's icon component from the app's shared path data.
 */
import { GLYPH_LENGTH } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconGlyphLength = makeSourceIcon(createGlyph('SourceIconGlyphLength', GLYPH_LENGTH));
