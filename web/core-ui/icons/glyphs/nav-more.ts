/*
 * Builds the navigation more icon from three dots, each 6 right of the last: x 6, 12, 18.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M6 10.5a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m6 0a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m6 0a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3',
];

export const SourceIconNavMore = makeSourceIcon(createGlyph('SourceIconNavMore', PATHS));
