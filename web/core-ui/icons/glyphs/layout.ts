/*
 * Builds the layout icon component from the app's shared path data.
 */
import { LAYOUT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconLayout = makeSourceIcon(createGlyph('SourceIconLayout', LAYOUT));
