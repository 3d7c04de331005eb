/*
 * Builds the sword icon component from the app's shared path data.
 */
import { SWORD } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconSword = makeSourceIcon(createGlyph('SourceIconSword', SWORD));
