/*
 * Turns the app's `WISPEL` paths into a 24-unit icon component.
 */
import { WISPEL } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconWispel = makeSourceIcon(createGlyph('SourceIconWispel', WISPEL));
