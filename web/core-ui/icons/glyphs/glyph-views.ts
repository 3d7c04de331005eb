/*
 * Builds the views glyph's icon from the app's shared path data.
 */
import { GLYPH_VIEWS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconGlyphViews = makeSourceIcon(createGlyph('SourceIconGlyphViews', GLYPH_VIEWS));
