/*
 * Builds the ascending sort icon from an inline string. Its last three subpaths are chained by
 * relative moves, starting at y 18, 11 and 4.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M17.3 3.47a1 1 0 0 1 1.31-.09l.1.08 2.83 2.83a1 1 0 0 1-1.32 1.5l-.1-.08L19 6.59V19a1 1 0 0 1-2 .12V6.59L15.88 7.7a1 1 0 0 1-1.5-1.32l.08-.1zM13 18a1 1 0 0 1 .12 2H4a1 1 0 0 1-.12-2H4zm0-7a1 1 0 1 1 0 2H4a1 1 0 1 1 0-2zm-2-7a1 1 0 1 1 0 2H4a1 1 0 1 1 0-2z',
];

export const SortAscendingIcon = makeSourceIcon(createGlyph('SortAscendingIcon', PATHS));
