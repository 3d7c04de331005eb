/*
 * Builds the nimbo icon component from the app's shared path data.
 */
import { NIMBO } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNimbo = makeSourceIcon(createGlyph('SourceIconNimbo', NIMBO));
