/*
 * Builds the filter icon component from the app's shared path data.
 */
import { FILTER } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconFilter = makeSourceIcon(createGlyph('SourceIconFilter', FILTER));
