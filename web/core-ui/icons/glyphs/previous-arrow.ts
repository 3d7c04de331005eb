/*
 * Builds the previous arrow from the shared `ANGLE_LEFT` outline.
 */
import { ANGLE_LEFT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const PreviousArrowIcon = makeSourceIcon(createGlyph('PreviousArrowIcon', ANGLE_LEFT));
