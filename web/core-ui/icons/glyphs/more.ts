/*
 * Builds the more icon component from the app's shared path data.
 */
import { MORE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconMore = makeSourceIcon(createGlyph('SourceIconMore', MORE));
