/*
 * Builds the rightward arrow icon from a single inline outline; it has no right-to-left option
 * set.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'm14.7 5.64 5.66 5.65a1 1 0 0 1 0 1.42l-5.65 5.65a1 1 0 0 1-1.42-1.41L17.24 13H4a1 1 0 1 1 0-2h13.24L13.3 7.05a1 1 0 1 1 1.42-1.41',
];

export const SourceIconArrowRight = makeSourceIcon(createGlyph('SourceIconArrowRight', PATHS));
