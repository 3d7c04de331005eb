/*
 * Builds the small user icon from two inline subpaths, with 16 as third argument. The second
 * starts 7.34 above the first, at (8, 1.33).
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M8 8.67c1.6 0 3.05.46 4.12 1.11q.81.5 1.32 1.13c.32.4.56.9.56 1.42 0 .57-.27 1.01-.67 1.33q-.57.44-1.39.63c-1.05.28-2.45.38-3.94.38s-2.89-.1-3.94-.38a4 4 0 0 1-1.4-.63c-.39-.32-.66-.76-.66-1.33 0-.52.24-1.01.56-1.42a5 5 0 0 1 1.32-1.13A8 8 0 0 1 8 8.67m0-7.34A3.33 3.33 0 1 1 8 8a3.33 3.33 0 0 1 0-6.67',
];

export const SourceIconSmalluser = makeSourceIcon(createGlyph('SourceIconSmalluser', PATHS, 16));
