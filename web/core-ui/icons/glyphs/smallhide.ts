/*
 * Builds the small hide icon from one unbroken inline outline, passing 16 as a third argument that
 * most glyphs leave out.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M1.67 6a1 1 0 0 1 1.96-.27c1.3 4.34 7.44 4.34 8.74 0a1 1 0 1 1 1.92.57 7 7 0 0 1-1.08 2.16l.64.64a1 1 0 1 1-1.42 1.41l-.67-.67a6 6 0 0 1-1.12.6l.17.61a1 1 0 0 1-1.94.52l-.16-.62q-.71.06-1.42 0l-.16.62a1 1 0 0 1-1.94-.52l.17-.6a6 6 0 0 1-1.12-.61l-.67.67A1 1 0 1 1 2.15 9.1l.64-.64A7 7 0 0 1 1.71 6.3a1 1 0 0 1-.04-.3',
];

export const SourceIconSmallhide = makeSourceIcon(createGlyph('SourceIconSmallhide', PATHS, 16));
