/*
 * Builds the question mark icon from four inline subpaths, each placed relative to the last: they
 * start at y 2, 4, 16 and 6.5.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m0 2a8 8 0 1 0 0 16 8 8 0 0 0 0-16m0 12a1 1 0 1 1 0 2 1 1 0 0 1 0-2m0-9.5a3.63 3.63 0 0 1 1.35 6.99 1 1 0 0 0-.3.2q-.07.08-.06.18L13 14a1 1 0 0 1-2 .12v-.37c0-1.15.93-1.84 1.6-2.12a1.63 1.63 0 1 0-2.23-1.5 1 1 0 1 1-2 0A3.63 3.63 0 0 1 12 6.5',
];

export const SourceIconQuestionMark = makeSourceIcon(createGlyph('SourceIconQuestionMark', PATHS));
