/*
 * Builds the recommended icon component from the app's shared path data.
 */
import { RECOMMENDED } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconRecommended = makeSourceIcon(createGlyph('SourceIconRecommended', RECOMMENDED));
