/*
 * Builds the downward arrow icon from a single outline kept inline, not in the shared paths.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M11 17.24 7.05 13.3a1 1 0 1 0-1.41 1.42l5.65 5.65a1 1 0 0 0 1.42 0l5.65-5.65a1 1 0 0 0-1.41-1.42L13 17.24V4a1 1 0 1 0-2 0z',
];

export const SourceIconArrowDown = makeSourceIcon(createGlyph('SourceIconArrowDown', PATHS));
