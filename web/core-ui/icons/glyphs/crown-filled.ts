/*
 * Builds the filled crown icon component from the app's shared path data.
 */
import { CROWN_FILLED } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconCrownFilled = makeSourceIcon(createGlyph('SourceIconCrownFilled', CROWN_FILLED));
