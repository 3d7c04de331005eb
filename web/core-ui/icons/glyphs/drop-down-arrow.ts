/*
 * Builds the drop-down arrow from the shared `ANGLE_DOWN` outline.
 */
import { ANGLE_DOWN } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const DropDownArrowIcon = makeSourceIcon(createGlyph('DropDownArrowIcon', ANGLE_DOWN));
