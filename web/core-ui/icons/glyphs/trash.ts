/*
 * Turns the app's `TRASH` paths into a 24-unit icon component.
 */
import { TRASH } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconTrash = makeSourceIcon(createGlyph('SourceIconTrash', TRASH));
