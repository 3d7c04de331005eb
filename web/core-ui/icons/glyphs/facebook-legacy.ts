/*
 * Builds the legacy Facebook icon from an inline outline, passing 20 as a third argument that most
 * glyphs leave out.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M11.25 18.24a8.34 8.34 0 1 0-2.5 0V12.5H7.5a1.25 1.25 0 0 1 0-2.5h1.25V8.33a2.9 2.9 0 0 1 2.92-2.91h.41a1.25 1.25 0 0 1 0 2.5h-.41a.4.4 0 0 0-.42.41V10h1.25a1.25 1.25 0 0 1 0 2.5h-1.25z',
];

export const SourceIconFacebookLegacy = makeSourceIcon(createGlyph('SourceIconFacebookLegacy', PATHS, 20));
