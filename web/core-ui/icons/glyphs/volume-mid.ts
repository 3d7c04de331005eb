/*
 * Builds a 24-unit icon from one path string kept here.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

/**
 * `createGlyph` also uses each string as a React key, so a string added here must differ.
 */
const PATHS = [
  'M15 4.2v15.6a1.1 1.1 0 0 1-1.74.9L6.68 16H4a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2h2.68l6.58-4.7a1.1 1.1 0 0 1 1.74.9m-2 1.74L7.84 9.63a2 2 0 0 1-1.16.37H4v4h2.68a2 2 0 0 1 1.16.37L13 18.06zM17.67 9A4 4 0 0 1 19 12a4 4 0 0 1-1.33 2.98 1 1 0 0 1-1.42-1.4l.08-.09A2 2 0 0 0 17 12a2 2 0 0 0-.55-1.38l-.12-.11A1 1 0 0 1 17.67 9',
];

export const SourceIconVolumeMid = makeSourceIcon(createGlyph('SourceIconVolumeMid', PATHS));
