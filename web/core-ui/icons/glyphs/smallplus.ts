/*
 * Builds the small plus icon from one inline outline, with 16 as third argument.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = ['M7 13.33a1 1 0 0 0 2 0V9h4.33a1 1 0 0 0 0-2H9V2.67a1 1 0 0 0-2 0V7H2.67a1 1 0 0 0 0 2H7z'];

export const SourceIconSmallplus = makeSourceIcon(createGlyph('SourceIconSmallplus', PATHS, 16));
