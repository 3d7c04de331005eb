/*
 * Builds the refresh icon from two inline subpaths. The second starts relative to the first's
 * start at (2, 12.08), so moving one moves both.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M2 12.08c0-.86.91-1.36 1.62-.97l.1.05 2.67 1.8c.97.66.38 2.15-.73 2.01l-.12-.02-1.06-.23a8 8 0 0 0 14.8.6 1 1 0 0 1 1.82.83 10 10 0 0 1-11.69 5.51A10 10 0 0 1 2 12.08m.9-4.23a10 10 0 0 1 11.69-5.5A10 10 0 0 1 22 11.91a1.1 1.1 0 0 1-1.61.98l-.1-.06-2.68-1.8c-.97-.66-.37-2.15.74-2l.11.01 1.07.23a8 8 0 0 0-14.8-.6 1 1 0 1 1-1.83-.83',
];

export const SourceIconRefresh = makeSourceIcon(createGlyph('SourceIconRefresh', PATHS));
