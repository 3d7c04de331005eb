/*
 * Builds the chest icon from one inline string of four subpaths, where inner outlines cut holes in
 * the outer one.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M8 4h8a6 6 0 0 1 6 6v8a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2v-8a6 6 0 0 1 6-6m0 2a4 4 0 0 0-4 4v1h5a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2h5v-1a4 4 0 0 0-4-4zm-4 7v5h16v-5h-5v1a2 2 0 0 1-2 2h-2a2 2 0 0 1-2-2v-1zm7-2v3h2v-3z',
];

export const SourceIconChest = makeSourceIcon(createGlyph('SourceIconChest', PATHS));
