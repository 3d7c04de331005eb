/*
 * Builds the download icon from one inline string of two subpaths, both placed by absolute moves,
 * so neither depends on the other.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M20 15a1 1 0 0 1 1 1v4a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-4a1 1 0 1 1 2 0v4h14v-4a1 1 0 0 1 1-1M12 2a1 1 0 0 1 1 1v10.24l2.54-2.53a1 1 0 1 1 1.41 1.41l-4.07 4.07a1.25 1.25 0 0 1-1.76 0l-4.07-4.07a1 1 0 1 1 1.41-1.41L11 13.24V3a1 1 0 0 1 1-1',
];

export const SourceIconDownload = makeSourceIcon(createGlyph('SourceIconDownload', PATHS));
