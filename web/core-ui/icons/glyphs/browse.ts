/*
 * Builds the browse icon component from the app's shared path data.
 */
import { BROWSE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconBrowse = makeSourceIcon(createGlyph('SourceIconBrowse', BROWSE));
