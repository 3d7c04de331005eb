/*
 * Builds the backpack icon from one inline string of six subpaths.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

/**
 * Each later subpath starts relative to the one before: (12, 2), then (15, 7), then (14, 18).
 * Removing one shifts all that follow.
 */
const PATHS = [
  'M12 2a4 4 0 0 1 3.9 3.08A5 5 0 0 1 20 10v9a3 3 0 0 1-3 3H7a3 3 0 0 1-3-3v-9a5 5 0 0 1 4.1-4.92A4 4 0 0 1 12 2m3 5H9a3 3 0 0 0-3 2.82V19a1 1 0 0 0 .88 1H8v-5a2 2 0 0 1 1.85-2H14a2 2 0 0 1 2 1.85V20h1a1 1 0 0 0 1-.88V10a3 3 0 0 0-2.82-3zm-1 11h-4v2h4zm0-3h-4v1h4zm-1-6a1 1 0 1 1 0 2h-2a1 1 0 1 1 0-2zm-1-5a2 2 0 0 0-1.65.87l-.08.13h3.46A2 2 0 0 0 12 4',
];

export const SourceIconNavBackpack = makeSourceIcon(createGlyph('SourceIconNavBackpack', PATHS));
