/*
 * Turns the app's `UNLOCK` paths into a 24-unit icon component.
 */
import { UNLOCK } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconUnlock = makeSourceIcon(createGlyph('SourceIconUnlock', UNLOCK));
