/*
 * Builds the mini player's pause icon component from the app's shared path data.
 */
import { MINI_PLAYER_PAUSE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconMiniPlayerPause = makeSourceIcon(
  createGlyph('SourceIconMiniPlayerPause', MINI_PLAYER_PAUSE),
);
