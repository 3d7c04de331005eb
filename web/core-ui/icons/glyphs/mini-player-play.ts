/*
 * Builds the mini player's play icon from its own inline outline, not the shared `PLAY`.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = ['M7 4.82a1 1 0 0 1 1.54-.84l11.15 7.18a1 1 0 0 1 0 1.68L8.54 20.02A1 1 0 0 1 7 19.18z'];

export const SourceIconMiniPlayerPlay = makeSourceIcon(createGlyph('SourceIconMiniPlayerPlay', PATHS));
