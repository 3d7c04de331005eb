/*
 * Builds the drop-up arrow from the shared `ANGLE_UP` outline.
 */
import { ANGLE_UP } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const DropUpArrowIcon = makeSourceIcon(createGlyph('DropUpArrowIcon', ANGLE_UP));
