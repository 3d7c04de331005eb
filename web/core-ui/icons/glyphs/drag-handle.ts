/*
 * Builds the drag handle icon from six separate dots in one string; some start relative to the dot
 * before, so their order matters.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M9 4.5a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m1.5 7.5a1.5 1.5 0 1 0-3 0 1.5 1.5 0 0 0 3 0m0 6a1.5 1.5 0 1 0-3 0 1.5 1.5 0 0 0 3 0m6-6a1.5 1.5 0 1 0-3 0 1.5 1.5 0 0 0 3 0M15 16.5a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3M16.5 6a1.5 1.5 0 1 0-3 0 1.5 1.5 0 0 0 3 0',
];

export const SourceIconDragHandle = makeSourceIcon(createGlyph('SourceIconDragHandle', PATHS));
