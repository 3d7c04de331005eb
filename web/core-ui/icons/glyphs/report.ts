/*
 * Builds the report icon component from the app's shared path data.
 */
import { REPORT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconReport = makeSourceIcon(createGlyph('SourceIconReport', REPORT));
