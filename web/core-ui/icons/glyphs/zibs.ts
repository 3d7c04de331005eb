/*
 * Turns the app's `ZIBS` paths into a 24-unit icon component.
 */
import { ZIBS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconZibs = makeSourceIcon(createGlyph('SourceIconZibs', ZIBS));
