/*
 * Draws the muted volume icon from the app's `VOLUME_OFF` paths.
 */
import { VOLUME_OFF } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconVolumeMuted = makeSourceIcon(createGlyph('SourceIconVolumeMuted', VOLUME_OFF));
