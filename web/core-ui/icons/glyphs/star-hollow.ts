/*
 * Builds the hollow star icon from its own shared outline.
 */
import { STAR_HOLLOW } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconStarHollow = makeSourceIcon(createGlyph('SourceIconStarHollow', STAR_HOLLOW));
