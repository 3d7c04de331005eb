/*
 * Builds the small lock icon from three inline subpaths, passing 16 as the third argument.
 * Relative moves place the later two, at (8, 2.67) and (9.33, 9.33).
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M4 5.33a4 4 0 1 1 8 0h.67A1.33 1.33 0 0 1 14 6.67v6.66a1.33 1.33 0 0 1-1.33 1.34H3.33A1.33 1.33 0 0 1 2 13.33V6.67a1.33 1.33 0 0 1 1.33-1.34zm4-2.66a2.67 2.67 0 0 1 2.67 2.66H5.33A2.67 2.67 0 0 1 8 2.67m1.33 6.66a1.3 1.3 0 0 1-.66 1.16v.84a.67.67 0 1 1-1.34 0v-.84A1.33 1.33 0 0 1 8 8a1.33 1.33 0 0 1 1.33 1.33',
];

export const SourceIconSmalllock = makeSourceIcon(createGlyph('SourceIconSmalllock', PATHS, 16));
