/*
 * Builds a 24-unit icon from an inline path; the icon of the same name in `source-icons` is a
 * separate component.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M11.3 2.2a2 2 0 0 1 1.4 0l7 2.62A2 2 0 0 1 21 6.69v5.37a9 9 0 0 1-4.97 8.05l-3.36 1.67a1.5 1.5 0 0 1-1.34 0l-3.36-1.67A9 9 0 0 1 3 12.06V6.69a2 2 0 0 1 1.3-1.87zm.7 1.87L5 6.69v5.37a7 7 0 0 0 3.87 6.26L12 19.88l3.13-1.56A7 7 0 0 0 19 12.06V6.69z',
];

export const SourceIconVodeder = makeSourceIcon(createGlyph('SourceIconVodeder', PATHS));
