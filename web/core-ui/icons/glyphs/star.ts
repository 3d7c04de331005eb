/*
 * Builds the star icon component from the app's shared path data.
 */
import { STAR } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconStar = makeSourceIcon(createGlyph('SourceIconStar', STAR));
