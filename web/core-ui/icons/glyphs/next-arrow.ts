/*
 * Builds the next arrow from the shared `ANGLE_RIGHT` outline.
 */
import { ANGLE_RIGHT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const NextArrowIcon = makeSourceIcon(createGlyph('NextArrowIcon', ANGLE_RIGHT));
