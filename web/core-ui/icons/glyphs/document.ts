/*
 * Builds the document icon from one inline string of five subpaths; splitting it would lose the
 * holes cut by inner outlines.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M13.59 2a2 2 0 0 1 1.41.59L19.41 7A2 2 0 0 1 20 8.41V20a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2ZM12 4H6v16h12V10h-4.5A1.5 1.5 0 0 1 12 8.5zm3 10a1 1 0 1 1 0 2H9a1 1 0 1 1 0-2zm-5-4a1 1 0 1 1 0 2H9a1 1 0 1 1 0-2Zm4-5.59V8h3.59z',
];

export const SourceIconDocument = makeSourceIcon(createGlyph('SourceIconDocument', PATHS));
