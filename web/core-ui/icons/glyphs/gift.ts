/*
 * Builds the gift icon component from the app's shared path data.
 */
import { GIFT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconGift = makeSourceIcon(createGlyph('SourceIconGift', GIFT));
