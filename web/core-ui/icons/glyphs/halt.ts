/*
 * Builds the halt icon from three inline subpaths: an outer outline, an inner one that cuts it
 * hollow, and a bar in the middle.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M8.69 2h6.62a2 2 0 0 1 1.42.59l4.68 4.68A2 2 0 0 1 22 8.69v6.62a2 2 0 0 1-.59 1.42l-4.68 4.68a2 2 0 0 1-1.42.59H8.69a2 2 0 0 1-1.42-.59l-4.68-4.68A2 2 0 0 1 2 15.31V8.69a2 2 0 0 1 .59-1.42l4.68-4.68A2 2 0 0 1 8.69 2m0 2L4 8.69v6.62L8.69 20h6.62L20 15.31V8.69L15.31 4zM8 10.5h8a1.5 1.5 0 0 1 0 3H8a1.5 1.5 0 0 1 0-3',
];

export const SourceIconHalt = makeSourceIcon(createGlyph('SourceIconHalt', PATHS));
