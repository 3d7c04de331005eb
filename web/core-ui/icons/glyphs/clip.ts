/*
 * Builds the clip icon component from the app's shared path data.
 */
import { CLIP } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconClip = makeSourceIcon(createGlyph('SourceIconClip', CLIP));
