/*
 * Builds the close icon, which the control icon list also re-exports.
 */
import { CLOSE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const CloseIcon = makeSourceIcon(createGlyph('CloseIcon', CLOSE));
