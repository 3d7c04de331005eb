/*
 * Builds the plus icon component from the app's shared path data.
 */
import { PLUS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconPlus = makeSourceIcon(createGlyph('SourceIconPlus', PLUS));
