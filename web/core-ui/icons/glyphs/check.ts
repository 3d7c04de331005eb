/*
 * Builds the check icon, which the control icon list also re-exports.
 */
import { CHECK } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const CheckIcon = makeSourceIcon(createGlyph('CheckIcon', CHECK));
