/*
 * Builds the experiment icon from one inline string, whose second subpath cuts the hole and starts
 * 4 right of the first.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M9 4H8a1 1 0 1 1 0-2h8a1 1 0 1 1 0 2h-1v5.63l5.23 7.68A3 3 0 0 1 17.75 22H6.25a3 3 0 0 1-2.48-4.69L9 9.63zm4 0h-2v5.63a2 2 0 0 1-.35 1.13l-5.22 7.68A1 1 0 0 0 6.25 20h11.5a1 1 0 0 0 .82-1.56l-5.22-7.68A2 2 0 0 1 13 9.63z',
];

export const SourceIconExperiment = makeSourceIcon(createGlyph('SourceIconExperiment', PATHS));
