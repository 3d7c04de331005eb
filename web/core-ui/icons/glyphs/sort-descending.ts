/*
 * Builds the descending sort icon from shared path data, unlike its ascending counterpart.
 */
import { SORT_DESCENDING } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SortDescendingIcon = makeSourceIcon(createGlyph('SortDescendingIcon', SORT_DESCENDING));
