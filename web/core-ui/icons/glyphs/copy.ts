/*
 * Builds the copy icon from one inline string, whose last subpath cuts the hole in the second.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M9 2a2 2 0 0 0-2 2v2h2V4h11v11h-2v2h2a2 2 0 0 0 2-2V4a2 2 0 0 0-2-2zM4 7a2 2 0 0 0-2 2v11a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2V9a2 2 0 0 0-2-2zm0 2h11v11H4z',
];

export const SourceIconCopy = makeSourceIcon(createGlyph('SourceIconCopy', PATHS));
