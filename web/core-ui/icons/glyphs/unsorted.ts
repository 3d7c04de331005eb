/*
 * Builds a 24-unit icon from one path string kept here, not from the app's path module.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'm10.7 13.3 1.3 1.29 1.3-1.3a1 1 0 0 1 1.4 1.42l-2 2a1 1 0 0 1-1.4 0l-2-2a1 1 0 1 1 1.4-1.42m0-2.6L12 9.42l1.3 1.3a1 1 0 0 0 1.4-1.42l-2-2a1 1 0 0 0-1.4 0l-2 2a1 1 0 0 0 1.4 1.42',
];

export const UnsortedIcon = makeSourceIcon(createGlyph('UnsortedIcon', PATHS));
