/*
 * Builds the play icon component from the app's shared path data.
 */
import { PLAY } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconPlay = makeSourceIcon(createGlyph('SourceIconPlay', PLAY));
