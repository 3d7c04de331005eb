/*
 * Turns the app's `ZELVANE` paths into a 24-unit icon component.
 */
import { ZELVANE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconZelvane = makeSourceIcon(createGlyph('SourceIconZelvane', ZELVANE));
