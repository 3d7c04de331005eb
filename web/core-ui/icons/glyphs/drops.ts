/*
 * Builds the drops icon component from the app's shared path data.
 */
import { DROPS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconDrops = makeSourceIcon(createGlyph('SourceIconDrops', DROPS));
