/*
 * Builds the host icon from two inline path strings; inside the first, a second outline cuts the
 * hole in the outer one.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M4 3h16a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2m0 2v11h16V5zm4 14.5h8a1 1 0 0 1 0 2H8a1 1 0 0 1 0-2',
  'M12 9.5V7.54a.5.5 0 0 1 .82-.38l3.55 2.96a.5.5 0 0 1 0 .76l-3.55 2.96a.5.5 0 0 1-.82-.38V11.5H8a1 1 0 0 1 0-2z',
];

export const SourceIconHost = makeSourceIcon(createGlyph('SourceIconHost', PATHS));
