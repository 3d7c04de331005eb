/*
 * Builds the icon for a search without results from three inline subpaths. The first cuts the hole
 * in the last, so they must share one string.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M17 10.5a6.5 6.5 0 1 0-13 0 6.5 6.5 0 0 0 13 0m-4.73-3.18a1 1 0 1 1 1.41 1.41l-1.77 1.77 1.77 1.77.07.07a1 1 0 0 1-1.4 1.41l-.08-.07-1.77-1.77-1.77 1.77a1 1 0 1 1-1.41-1.41l1.77-1.77-1.77-1.77-.07-.07a1 1 0 0 1 1.4-1.41l.08.07 1.77 1.77zM19 10.5a8.5 8.5 0 0 1-1.83 5.26l3.66 3.65a1 1 0 0 1-1.42 1.42l-3.65-3.66A8.5 8.5 0 0 1 10.5 19a8.5 8.5 0 1 1 8.5-8.5',
];

export const SourceIconSearchNoResults = makeSourceIcon(createGlyph('SourceIconSearchNoResults', PATHS));
