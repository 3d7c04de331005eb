/*
 * Builds the navigation search icon from the app's shared path data.
 */
import { NAV_SEARCH } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNavSearch = makeSourceIcon(createGlyph('SourceIconNavSearch', NAV_SEARCH));
