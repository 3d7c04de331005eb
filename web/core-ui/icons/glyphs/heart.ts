/*
 * Builds the heart icon component from the app's shared path data.
 */
import { HEART } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconHeart = makeSourceIcon(createGlyph('SourceIconHeart', HEART));
