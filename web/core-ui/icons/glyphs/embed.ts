/*
 * Builds the embed icon from three inline subpaths. The last starts relative to where the second
 * ends, so moving the second moves both.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M14.49 3.14a1 1 0 0 1 .69 1.24l-4.43 15.78a1 1 0 0 1-1.93-.54l4.43-15.78a1 1 0 0 1 1.24-.7M7.2 7.05a1 1 0 0 1 0 1.41L3.67 12l3.54 3.54a1 1 0 1 1-1.42 1.41l-4.24-4.24a1 1 0 0 1 0-1.42l4.24-4.24a1 1 0 0 1 1.42 0m9.58 1.41a1 1 0 1 1 1.42-1.41l4.24 4.24a1 1 0 0 1 0 1.42l-4.24 4.24a1 1 0 0 1-1.42-1.41L20.33 12z',
];

export const SourceIconEmbed = makeSourceIcon(createGlyph('SourceIconEmbed', PATHS));
